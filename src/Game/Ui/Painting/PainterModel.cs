using System;
using System.Collections.Generic;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;

namespace OvellPlugins.Drawing;

public interface IPainterModel
{
    int BrushesCount { get; }
    IBrush GetBrush(int index);
    IColorHandler GetColor(int index);
}

/// <summary>The colours and brushes to choose from. A number outside a list stands for its nearest end.</summary>
public class PainterModel : Record, IPainterModel
{
    public List<IColorHandler> m_Colors = [];
    public List<IBrushOptions> m_BrushesOptions = [];

    readonly BrushFactory m_BrushFactory = new();

    public int BrushesCount => m_BrushesOptions.Count;
    public int ColorsCount => m_Colors.Count;

    /// <summary>A new one each time.</summary>
    public IBrush GetBrush(int index) => m_BrushFactory.Create(m_BrushesOptions[int.Clamp(index, 0, BrushesCount - 1)]);

    public IColorHandler GetColor(int index) => m_Colors[int.Clamp(index, 0, ColorsCount - 1)];
}

public interface IPainterView
{
    event Action<int> OnBurshSelect;
    event Action<int> OnFillColorSelect;
}

/// <summary>The buttons that choose a colour and a brush, made from templates.</summary>
public class PainterView : Component, IPainterView
{
    public IContentLoader m_ColorViewLoader, m_BrushesButtonLoader;
    public Rectangle m_FillColorButtonsParent, m_BrushesButtonsParent;

    readonly List<Button> colorViewes = [];

    public event Action<int> OnBurshSelect;
    public event Action<int> OnFillColorSelect;

    /// <summary>Adds a button in that colour; buttons tell their numbers in the order in which they were made.</summary>
    public void CreateColorButtons(IColorHandler handler)
    {
        var button = new BehaviourFactory<Button>(m_ColorViewLoader, m_FillColorButtonsParent).Create();
        var index = colorViewes.Count;
        var color = handler.GetColor();
        button.Get<Graphic>().Color = new Color(color.R, color.G, color.B, color.A) * (1 / 255f);
        button.OnClick.Add(() => OnFillColorSelect?.Invoke(index));
        colorViewes.Add(button);
    }

    public Button CreateBrushButton(int index)
    {
        var button = new BehaviourFactory<Button>(m_BrushesButtonLoader, m_BrushesButtonsParent).Create();
        button.OnClick.Add(() => OnBurshSelect?.Invoke(index));
        return button;
    }
}

/// <summary>Lets strokes reach a painter, and choices too if there is a view.</summary>
public class PainterManager
{
    public PainterManager(IPainer painter, IPainterModel model, IPainterInputManager input, IPainterView view = null)
    {
        input.OnPointerDrag += painter.UnitePixelsAtPoint;
        view?.OnBurshSelect += index => painter.AssigneBrush(model.GetBrush(index));
        view?.OnFillColorSelect += index => painter.AssigneFillColor(model.GetColor(index));
    }
}
