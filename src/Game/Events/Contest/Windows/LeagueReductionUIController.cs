using System;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

/// <summary>Tells a player who doesn't move up: they move down, stay, or are in the highest league already.</summary>
public class LeagueReductionUIController : Component
{
    public WindowManager.Window m_MainWindow;
    public Image m_LeagueIcon;
    public Text m_Title, m_Body, m_ResultText;
    public ClipPlayer m_Animation;
    public Clip m_ReductionClip, m_CantPromoteClip;
    public LeaderboardUIIconEffect m_IconEffecter;
    public LocalizedString m_TryAganeTitleText, m_ReductionBodyText, m_NoChangeBodyText, m_GrateJobTitle, m_CantPromoteBody;

    public void OpenAsReduction(Sprite prevLeagueIcon, Sprite newLeagueIcon) => Open(prevLeagueIcon, m_TryAganeTitleText, m_ReductionBodyText,
        CTween.Group(m_IconEffecter.GetLeagueChangeTween(m_ReductionClip.Length, prevLeagueIcon, newLeagueIcon), m_Animation.DOClip(m_ReductionClip)));

    public void OpenAsNoChange(Sprite leagueIcon) => Open(leagueIcon, m_TryAganeTitleText, m_NoChangeBodyText, null);
    public void OpenAsCantPromote(Sprite leagueIcon) => Open(leagueIcon, m_GrateJobTitle, m_CantPromoteBody, m_Animation.DOClip(m_CantPromoteClip));

    /// <summary>One more for each call.</summary>
    public void SetCompleteCallback(Action onCompleted) => m_MainWindow.AddListener(WindowManager.Window.CallbackType.OnClose, onCompleted);

    void Open(Sprite icon, string title, string body, CTween then)
    {
        m_LeagueIcon.Sprite = icon ?? m_LeagueIcon.Sprite;
        m_Title.Content = title;
        m_Body.Content = body;
        if (WindowManager.PushWithEffects(m_MainWindow, out var push))
            CTween.Queue(push, then).Play();
    }
}

/// <summary>Lets one picture of an image melt into another.</summary>
public class LeaderboardUIIconEffect : Component
{
    public Image m_TargetImage;

    /// <summary>The image has it while it changes.</summary>
    public Material m_Material;

    /// <summary>Of the shader: the blend, the other texture, and the other picture's part of that.</summary>
    public string m_FadePropertyName = "_Fade", m_TargetTexturePropertyName = "_Next", m_TargetRegionPropertyName = "_NextRegion";

    public float m_Value;


    public void SetMaterialValue(float vlaue)
    {
        m_Value = vlaue;
        m_TargetImage.Parameters.Set(m_FadePropertyName, vlaue);
    }

    public CTween GetLeagueChangeTween(float duration, Sprite prevLeagueIcon, Sprite newLeagueIcon) => CTween.Queue()
        .AppendCallback(() =>
        {
            var region = newLeagueIcon.Region;
            (m_TargetImage.Sprite, m_TargetImage.Material) = (prevLeagueIcon, m_Material);
            m_TargetImage.Parameters.Set(m_TargetTexturePropertyName, newLeagueIcon.Texture);
            m_TargetImage.Parameters.Set(m_TargetRegionPropertyName, new Vector4(region.X, region.Y, region.Width, region.Height));
            SetMaterialValue(0);
        })
        .Append(CTween.DoValue(duration, SetMaterialValue).Of(this))
        .AppendCallback(() =>
        {
            (m_TargetImage.Sprite, m_TargetImage.Material) = (newLeagueIcon, null);
            SetMaterialValue(0);
        });
}
