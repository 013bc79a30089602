using System;

namespace Game.Ui;

/// <summary>Something that its presenter shows and hides.</summary>
public interface IView
{
    void Open();
    void Close();
}

public interface IOpenable
{
    event Action OnOpen;

    void Open();
}

public interface IClosable
{
    event Action OnClose;

    void Close();
}
