using Engine;
using Game.Ui;
using GameCore;

namespace Interfaces.Game;

public class RainbowIndicatorInterface : InterfaceElement;

/// <summary>The panel of boosters, in the colours of the level's difficulty.</summary>
public class AbilitiesInterface : InterfaceElement
{
    public LevelDifficultyColor m_LevelColor = [];
    public ColorGradient m_Background;
    public Image m_Line;

    public CanvasGroup CanvasGroup => m_CanvasGroup;

    public override void Initialize()
    {
        base.Initialize();
        if (LevelManager.Data.currentLevel.IfAlive() is not { } level || !m_LevelColor.TryGetValue(level.Difficulty, out var colors))
            return;
        m_Background.Top = colors.GeneralColor;
        m_Background.Bottom = colors.ThirdColor;
        m_Line.Color = colors.SecondaryColor;
    }
}

/// <summary>The panel of goals. The board waits until it has slid in.</summary>
public class ConditionInterface : InterfaceElement
{
    public bool Loading;

    protected override void OnShowCompleted() => Loading = true;
}
