namespace Engine;

/// <summary>What a running tween answers, and how it is held up and ended.</summary>
public static class TweenControls
{
    extension<T>(T tween) where T : struct, ITween
    {
        /// <summary>Seconds from start to end, all loops included, the delay not; infinite for endless ones.</summary>
        public float Duration => (float)(tween.Running?.Total ?? 0);

        /// <summary>False once the tween has ended, in whatever way. A member of a sequence lives as long as the sequence.</summary>
        public bool IsActive => tween.Running is { IsActive: true };

        /// <summary>Whether the own end was reached, although a sequence around it may still play, or the tween has ended in another way.</summary>
        public bool IsComplete => tween.Running is not { IsActive: true, IsComplete: false };

        public bool IsPaused => tween.Running is { IsPaused: true };
        public bool IsPlaying => !tween.IsPaused && !tween.IsComplete;

        /// <summary>Stands still until it is resumed. A member of a sequence is moved by that one alone.</summary>
        public void Pause() => tween.Running?.IsPaused = true;
        public void Resume() => tween.Running?.IsPaused = false;

        /// <summary>Back to the start values, delay included, and paused there. A member of a sequence is moved by that one alone.</summary>
        public void Rewind() => tween.Running?.Rewind();

        /// <summary>
        /// Jumps to the end. The tween's own completion and end actions run; callbacks inside a sequence don't. A member of a
        /// sequence stays at its end without any action, while the sequence plays on. Endless ones can't be completed.
        /// </summary>
        public void Complete() => tween.Running?.Complete();

        /// <summary>Plays all the rest at once: as <see cref="Complete"/>, but every callback on the way runs.</summary>
        public void Hurry() => tween.Running?.Complete(silently: false);

        /// <summary>Ends the tween where it is, or at its end when it is to complete. A sequence around it keeps its length and goes on.</summary>
        public void Kill(bool completes = false) => tween.Running?.Kill(completes);
    }
}
