namespace OvellPlugins.Patterns.StateMachine;

public interface IStateMachine<T>
{
    IState<T> Current { get; }
    void TransactionTo(IState<T> state);
}

public interface IState<T>
{
    void SetContext(T context);
}

public abstract class State<T> : IState<T>
{
    protected T _context;

    /// <summary>Hands the state what it works on, and starts it.</summary>
    public void SetContext(T context)
    {
        _context = context;
        Start();
    }

    public abstract void Start();

    /// <summary>For the owner to call; nothing calls it by itself.</summary>
    public abstract void Update();
}
