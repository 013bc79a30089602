/*
 * Describes the phases of the start screen as states that only give orders to an IStartScreenView.
 * TransactionTo records a state and hands it the view through SetContext; the machine itself calls
 * neither Start nor Update. It checks no order of phases, so its caller has to keep it.
 */
using OvellPlugins.Patterns.StateMachine;

namespace Game.App;

public sealed class StartScreenStateMachine(IStartScreenView context) : IStateMachine<IStartScreenView>
{
    public IStartScreenView Context => context;
    public IState<IStartScreenView> Current { get; private set; }

    public void TransactionTo(IState<IStartScreenView> state)
    {
        // Recorded first, so that whatever SetContext sets off already sees the new state.
        Current = state;
        state.SetContext(context);
    }
}

public abstract class StartScreenState : State<IStartScreenView>
{
    public override void Update() { }
}

public sealed class StartScreenInitialState : StartScreenState
{
    public override void Start()
    {
        _context.SetButtonsState(false);
        // Immediate, so that the characters are absent from the outset and can fade in when
        // loading begins.
        _context.SetCharactersState(false, immediate: true);
        _context.SetDoorState(false);
        _context.SetProgressViewerState(false);
    }
}

public sealed class StartScreenLoadingState : StartScreenState
{
    public override void Start()
    {
        _context.SetCharactersState(true, immediate: false);
        _context.SetProgressViewerState(true);
    }
}

public sealed class StatScreenReadyToInteractionState : StartScreenState
{
    public override void Start()
    {
        _context.SetProgressViewerState(false);
        _context.SetButtonsState(true);
        _context.SetDoorState(true);
    }
}

public sealed class StartScreenDisablingState : StartScreenState
{
    public override void Start() => _context.HideStartScreen();
}
