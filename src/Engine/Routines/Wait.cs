namespace Korvu.Engine.Routines;

/// <summary>
/// What a routine may yield beside null (one frame), another <see cref="Routine"/>, a task,
/// or the steps of a nested routine.
/// </summary>
public static class Wait
{
    /// <summary>Until this frame has been drawn.</summary>
    public static object EndOfFrame { get; } = new();

    public static WaitCondition Seconds(double seconds) => new Until(World.Current.Clock, seconds, real: false);

    /// <summary>Seconds that pass also while the game's time stands still.</summary>
    public static WaitCondition RealSeconds(double seconds) => new Until(World.Current.Clock, seconds, real: true);

    public static WaitCondition For(Func<bool> condition) => new Condition(condition);

    sealed class Until(GameClock clock, double seconds, bool real) : WaitCondition
    {
        readonly double due = (real ? clock.RealNow : clock.Now) + seconds;

        public override bool KeepWaiting => (real ? clock.RealNow : clock.Now) < due;
    }

    sealed class Condition(Func<bool> condition) : WaitCondition
    {
        public override bool KeepWaiting => !condition();
    }
}
