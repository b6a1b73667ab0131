namespace Korvu.Gameplay;

/// <summary>
/// A keyword of a card. While it is delayed, it has no effect, but the card cannot get the same keyword again.
/// </summary>
public sealed class RuntimePassive(int passiveId, int duration, int delay)
{
    public const int PERMANENT = 0;

    /// <summary>A <see cref="CardPassivesEnum"/>.</summary>
    public int passiveId = passiveId;

    /// <summary>
    /// How many turns the keyword still lasts once the delay is over, including the opponent's turns.
    /// <see cref="PERMANENT"/> if it never ends.
    /// </summary>
    public int duration = duration;

    /// <summary>How many turns are left before the keyword takes effect, including the opponent's turns.</summary>
    public int delay = delay;

    internal bool IsDelayedOrTemporary => delay > 0 || !IsPermanent();

    public bool IsPermanent() => duration == PERMANENT;
}
