namespace Korvu.Gameplay;

/// <summary>A keyword that a card has during a match.</summary>
public sealed class RuntimePassive(int passiveId, int duration, int delay)
{
    public const int PERMANENT = 0;

    public int passiveId = passiveId;

    /// <summary>How many more turns the keyword lasts after the delay, including the opponent's turns.</summary>
    public int duration = duration;

    /// <summary>The remaining turns until the keyword takes effect, including the opponent's turns.</summary>
    public int delay = delay;

    internal bool IsDelayedOrTemporary => delay > 0 || !IsPermanent();

    public bool IsPermanent() => duration == PERMANENT;
}
