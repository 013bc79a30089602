using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>One level as it is designed and stored.</summary>
public sealed class LevelData : Record
{
    /// <summary>x: columns, y: rows.</summary>
    public Point Size;

    /// <summary>The layout to play when <see cref="TableList"/> is empty.</summary>
    public TableCarcase SerrializedTable;

    /// <summary>Layouts to choose from, each with its weight.</summary>
    public List<TableCarcase> TableList = [];

    /// <summary>The layout chosen for this play.</summary>
    public int TargetTableIndex = -1;

    /// <summary>The rules of each kind on the board, with the level's goals in them.</summary>
    public List<SerrializedModule> modules = [];

    public LevelDifficulty Difficulty;
    public int levelId;
    public LoseCondition lose_condition;
    public List<TutorialObjectBase> Tutorials = [];
    public List<TutorialAABCollection> AABTutorials = [];
    public string version = "1.0";

    /// <summary>Chooses the layout by weight.</summary>
    public void GetIndex()
    {
        if (TableList.Count == 0)
            TableList.Add(SerrializedTable);
        if (TableList.Count == 1)
        {
            TargetTableIndex = 0;
            return;
        }

        var sum = 0;
        foreach (var table in TableList)
            sum += table.Probability;
        var place = World.Current.Random.Range(0, sum);
        TargetTableIndex = TableList.FindIndex(table => (place -= table.Probability) < 0);
        if (TargetTableIndex < 0)
            TargetTableIndex = 0;
    }

    /// <summary>Takes over another level, sharing its lists. Its tutorials stay behind.</summary>
    public void Clone(LevelData origin)
    {
        Size = origin.Size;
        TableList = origin.TableList;
        modules = origin.modules;
        Difficulty = origin.Difficulty;
        levelId = origin.levelId;
        lose_condition = origin.lose_condition;
    }
}

public enum LevelDifficulty
{
    Normal = 0,
    Hard = 1,
    VeryHard = 2,
    Replay = 3,
}

/// <summary>The limit of moves.</summary>
public sealed class LoseCondition
{
    public LoseLimit limit_type;
    public int value;

    public LoseCondition() { }

    public LoseCondition(LoseLimit limit_type, int value)
    {
        this.limit_type = limit_type;
        this.value = value;
    }

    public LoseCondition Copy() => new(limit_type, value);
}

public enum LoseLimit
{
    None = 0,
    Turns = 1,
}
