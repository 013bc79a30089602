using System;
using System.Collections.Generic;
using Engine;

namespace Game.Services;

/// <summary>Shows one of several things to choose from.</summary>
public abstract class DataViewer<T> : Component
{
    public Button m_SelectButton;

    T data;
    bool isInitialized;

    public event Action<T> OnSelect;

    public void SetData(T data, string title, string subtitle)
    {
        Initialize();
        this.data = data;
        ViewData(data, title, subtitle);
    }

    public void ClearSelection() => OnSelect = null;
    public abstract void SetActive(bool isActive);

    protected abstract void ViewData(T data, string title, string subtitle);
    protected override void OnCreated() => Initialize();

    void Initialize()
    {
        if (!isInitialized)
            m_SelectButton.OnClick.Add(() => OnSelect?.Invoke(data));
        isInitialized = true;
    }
}

/// <summary>Shows things of which only one can stay, each in a viewer of its own.</summary>
public abstract class ConflictViewer<T1, T2> : Component where T2 : DataViewer<T1>
{
    public readonly record struct ContentInfo(T1 Data, string Title, string Subtitle);

    public T2 m_Sample;

    readonly List<T2> viewers = [];

    public event Action<int, T1> OnDataSelect;

    public void SetConflict(params ContentInfo[] contentInfos)
    {
        if (viewers.Count == 0)
            OnInitilize();
        while (viewers.Count < contentInfos.Length)
            viewers.Add(CreateViewer());
        foreach (var viewer in viewers)
            viewer.SetActive(false);
        for (var i = 0; i < contentInfos.Length; i++)
        {
            var index = i;
            var viewer = viewers[i];
            var (data, title, subtitle) = contentInfos[i];
            viewer.ClearSelection();
            viewer.OnSelect += selected => OnViewerSelect(index, selected);
            viewer.SetData(data, title, subtitle);
            viewer.SetActive(true);
        }
    }

    protected abstract T2 CreateViewer();
    protected virtual void OnInitilize() { }
    protected virtual void OnViewerSelect(int index, T1 data) => OnDataSelect?.Invoke(index, data);
}
