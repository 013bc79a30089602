using System;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore;
using Testing.Extentions;

namespace Game.Tester;

/// <summary>A row of the testers' window: a value, and buttons that move it. They do nothing while the tools are locked.</summary>
public abstract class TestingBlock : Component
{
    public Text m_Value;

    protected abstract string Value { get; }

    [Operation]
    public void Move(int steps)
    {
        if (Utils.PasswordIsActual())
            Change(steps);
        m_Value.Content = Value;
    }

    protected abstract void Change(int steps);

    protected override void OnEnabled() => m_Value.Content = Value;
}

/// <summary>Moves the game's clock by hours; by none, back to the device's.</summary>
public sealed class TestingTimeBlock : TestingBlock
{
    protected override string Value => TimeHelper.Now.DateToString("yyyy-MM-dd HH:mm");

    protected override void Change(int steps)
    {
        Profile.SetTimeHelperOffset(steps == 0 ? 0 : Profile.TimeHelperOffset + steps * 3600);
        DataManager<Repository>.Save();
    }
}

public sealed class TestingLanguageBlock : TestingBlock
{
    protected override string Value => $"{LanguageConvertor.GetLanguage(TranslationManager.CurrentLanguage)}";

    protected override void Change(int steps)
    {
        TranslationManager.Initialize();
        var languages = TranslationManager.AvailableLanguages;
        TranslationManager.SetLanguage(languages[(languages.IndexOf(TranslationManager.CurrentLanguage) + steps + languages.Count) % languages.Count]);
    }
}

/// <summary>Chooses the next level to play.</summary>
public sealed class TestingLevelBlock : TestingBlock
{
    protected override string Value => $"{LevelManager.LevelId}";

    protected override void Change(int steps)
    {
        LevelManager.Data.TestTryUpdateLevels(Math.Clamp(LevelManager.LevelId + steps, 1, Math.Max(Profile.LevelCohortCount, 1) + 1));
        DataManager<Repository>.Save();
    }
}

/// <summary>Scales the gems of the next level, by twentieths.</summary>
public sealed class TestingGemSizeBlock : TestingBlock
{
    protected override string Value => $"{Utils.CheapsSize * 100:0}%";

    protected override void Change(int steps) => Utils.CheapsSize = Math.Clamp(MathF.Round(Utils.CheapsSize * 20) + steps, 10, 30) / 20;
}
