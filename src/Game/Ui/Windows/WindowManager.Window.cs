using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Game.Ui;

public interface IWindow
{
    bool IsActive { get; }
    void AddListener(WindowManager.Window.CallbackType type, Action callback);
    void CloseWindow();
    void OpenWindow();
    void RemoveAllListeners(WindowManager.Window.CallbackType type);
    void RemoveAllListeners();
    void RemoveListener(WindowManager.Window.CallbackType type, Action callback);
}

public partial class WindowManager
{
    /// <summary>A window of the stack. Its effects are built when a change is asked for, before any hook or listener hears of it.</summary>
    public abstract class Window : InitializableBehavior, IWindow, ILeaving
    {
        public enum CallbackType { OnOpen = 0, OnOpened = 1, OnClose = 2, OnClosed = 4, OnHide = 5, OnShow = 6 }

        public delegate bool OperationCallback(Window window);

        public class Callbacks : Dictionary<CallbackType, SceneEvent>;

        public bool m_CloseOnFadeClick = true;
        public bool m_DontPlaySound;
        public bool m_IsActive;
        public bool m_IsVisible;

        /// <summary>As the last window, it keeps the fade and the screen until it has closed.</summary>
        public bool m_WaitCloseAnimation;

        /// <summary>What the HUD shows while the window is on top.</summary>
        public string[] m_InterfaceWindowKeys = [];

        /// <summary>The same by kinds, for a window without keys.</summary>
        public InterfaceTypeCollection m_InterfaceCollection = new();
        public Callbacks m_Callbacks = [];

        CTween m_CurrentTween;

        /// <summary>Plays beside the effects of the closing that is being asked for.</summary>
        CTween farewell;

        /// <summary>
        /// Those that have begun, the oldest first: a listener may ask for a third while the second brings the first to its end.
        /// A closing is among them from when it is asked for, as the window may open again before its turn comes.
        /// </summary>
        readonly List<CTween> transitions = [];

        public bool IsChanging => m_CurrentTween is { IsTweening: true, IsDestroyed: false };
        public bool CloseOnFadeClick { get => m_CloseOnFadeClick; set => m_CloseOnFadeClick = value; }
        public bool DontPlaySound { get => m_DontPlaySound; set => m_DontPlaySound = value; }

        /// <summary>Open, on top or hidden under another.</summary>
        public new bool IsActive => m_IsActive;
        public bool IsVisible => m_IsVisible;
        public bool WaitCloseAnimationDuration => m_WaitCloseAnimation || farewell is not null;

        /// <summary>On its way out, for good or under another window.</summary>
        public bool IsLeaving { get; private set; }

        public bool TryOpenWindow() => OnOnTryPushWindow(this);
        public bool TryCloseWindow() => OnOnTryPopWindow(this);

        /// <summary>Closes, and counts as closed when this is over too. Until then it keeps the fade and the screen, and nothing can be clicked.</summary>
        public bool TryCloseWindow(CTween farewell)
        {
            // It reaches beyond the screen, as the window may slide.
            var shield = SceneObject.AddChild("Shield", Rectangle.Filling(-200, -200, -200, -200));
            shield.Add(new Image { Color = Color.Clear });
            this.farewell = farewell.AddListenerOnComplete(() => shield.Destroy());
            var closes = TryCloseWindow();
            this.farewell = null;
            return closes;
        }

        [Operation] public virtual void OpenWindow() => TryOpenWindow();
        [Operation] public virtual void CloseWindow() => TryCloseWindow();

        /// <summary>Closes for a window that opens when this one has gone: meanwhile the room stays dark, and the HUD away.</summary>
        public void MakeWay()
        {
            var usual = m_WaitCloseAnimation;
            m_WaitCloseAnimation = true;
            CloseWindow();
            m_WaitCloseAnimation = usual;
        }

        public virtual string[] GetInterfacesKeys() => m_InterfaceWindowKeys;
        public Type[] GetInterfaces() => m_InterfaceCollection.GetInterfaces();

        public virtual void AddListener(CallbackType type, Action callback)
        {
            m_Callbacks.TryAdd(type, new());
            m_Callbacks[type].Add(callback);
        }

        public virtual void RemoveListener(CallbackType type, Action callback) => m_Callbacks.GetValueOrDefault(type)?.Remove(callback);
        public virtual void RemoveAllListeners(CallbackType type) => m_Callbacks.Remove(type);
        public virtual void RemoveAllListeners() => m_Callbacks.Clear();
        public void InvokeListener(CallbackType type) => m_Callbacks.GetValueOrDefault(type)?.Raise();

        /// <summary>Opens or closes, when it is played.</summary>
        public CTween ActivationTween(bool value)
        {
            StartInitialization();
            var change = Transition().AppendCallback(() => m_IsActive = value).Append(value ? OpenPanelCoroutine() : ClosePanelCoroutine());
            if (!value)
                transitions.Add(change);
            return change;
        }

        /// <summary>Comes back on top or goes under another window, when it is played.</summary>
        public virtual CTween VisibilityTween(bool value)
        {
            StartInitialization();
            return Transition().Append(value ? ShowPanelCoroutine() : HidePanelCoroutine());
        }

        /// <summary>Closes where another window covers it, without effects of its own: a hiding that has begun runs on by itself.</summary>
        internal void CloseUnseen()
        {
            if (!IsLeaving)
            {
                FinishChange();
                SetShown(false);
            }
            m_IsActive = false;
            farewell?.Destroy(true);
            InvokeListener(CallbackType.OnClose);
            InvokeListener(CallbackType.OnClosed);
        }

        /// <summary>Brings the running transition to its end at once.</summary>
        protected void FinishChange() => m_CurrentTween?.Destroy(true);

        protected virtual void OnOpen() { }
        protected virtual void OnOpened() { }
        protected abstract CTween OnOpenEffects();
        protected virtual void OnClose() { }
        protected virtual void OnClosed() { }
        protected abstract CTween OnCloseEffects();
        protected virtual CTween OnShowEffects() => OnOpenEffects();
        protected virtual CTween OnHideEffects() => OnCloseEffects();

        protected virtual CTween ShowPanelCoroutine() => CTween.Queue()
            .AppendCallback(() =>
            {
                SetShown(true);
                InvokeListener(CallbackType.OnShow);
            })
            .Append(OnShowEffects());

        protected virtual CTween HidePanelCoroutine() => CTween.Queue()
            .AppendCallback(() =>
            {
                IsLeaving = true;
                InvokeListener(CallbackType.OnHide);
            })
            .Append(OnHideEffects())
            .AppendCallback(() => SetShown(false));

        protected override void OnCreated()
        {
            if (!World.IsCovered)
                StartRoutine(HideUntilOpen());
        }

        protected override void OnStarted()
        {
            base.OnStarted();
            SceneObject.Active = m_IsActive;
        }

        /// <summary>What a routine or a tween makes starts only in the next frame, and would be seen in this one.</summary>
        IEnumerator HideUntilOpen()
        {
            yield return Wait.EndOfFrame;
            if (m_IsActive)
                yield break;
            StartInitialization();
            SceneObject.Active = false;
        }

        // Each step stands alone: a listener may close the window at once, and finds the rest of its opening done first.
        CTween OpenPanelCoroutine() => CTween.Queue()
            .AppendCallback(() => SetShown(true))
            .AppendCallback(OnOpen)
            .AppendCallback(() => InvokeListener(CallbackType.OnOpen))
            .AppendCallback(() => InvokeListener(CallbackType.OnShow))
            .Append(OnOpenEffects())
            .AppendCallback(OnOpened)
            .AppendCallback(() => InvokeListener(CallbackType.OnOpened));

        CTween ClosePanelCoroutine() => CTween.Queue()
            .AppendCallback(() => IsLeaving = true)
            .AppendCallback(OnClose)
            .AppendCallback(() => InvokeListener(CallbackType.OnClose))
            .AppendCallback(() => InvokeListener(CallbackType.OnHide))
            .Append(CTween.Group(OnCloseEffects(), farewell))
            .AppendCallback(OnClosed)
            .AppendCallback(() => InvokeListener(CallbackType.OnClosed))
            .AppendCallback(() => SetShown(false));

        /// <summary>A queue that first brings the window's running transition to its end.</summary>
        CTweenQueue Transition()
        {
            var queue = CTween.Queue();
            return queue.AppendCallback(() =>
            {
                transitions.RemoveAll(transition => transition.IsCompleted || transition.IsDestroyed);
                if (!transitions.Contains(queue))
                    transitions.Add(queue);
                m_CurrentTween = transitions[^1];
                foreach (var transition in transitions.TakeWhile(transition => transition != queue).ToArray())
                    transition.Destroy(true);
            });
        }

        void SetShown(bool isShown)
        {
            (m_IsVisible, IsLeaving) = (isShown, false);
            if (!IsDestroyed)
                SceneObject.Active = isShown;
        }
    }
}
