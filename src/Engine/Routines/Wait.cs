namespace Korvu.Engine.Routines;

/// <summary>
/// Conditions that a routine can yield to wait for them. A routine can also yield null to wait for the next frame, or a
/// task, an enumerator or another routine to wait for its end.
/// </summary>
public static class Wait
{
    public static object EndOfFrame { get; } = new();

    public static WaitCondition Seconds(double seconds) =>
        new TimeCondition(World.Current.Clock, seconds, useRealTime: false);

    /// <summary>Real time continues while the game is paused.</summary>
    public static WaitCondition RealSeconds(double seconds) =>
        new TimeCondition(World.Current.Clock, seconds, useRealTime: true);

    public static WaitCondition Until(Func<bool> condition) => new FunctionCondition(condition);

    sealed class TimeCondition(GameClock clock, double seconds, bool useRealTime) : WaitCondition
    {
        readonly double endTime = (useRealTime ? clock.UnscaledNow : clock.Now) + seconds;

        public override bool KeepWaiting => (useRealTime ? clock.UnscaledNow : clock.Now) < endTime;
    }

    sealed class FunctionCondition(Func<bool> isMet) : WaitCondition
    {
        public override bool KeepWaiting => !isMet();
    }
}
