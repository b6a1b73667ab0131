namespace Korvu.Gameplay;

/// <summary>A keyword that a card has during a match.</summary>
public sealed class RuntimePassive(int passiveId, int duration, int delay)
{
    public const int PERMANENT = 0;

    /// <summary>A value of <see cref="CardPassivesEnum"/>.</summary>
    public int passiveId = passiveId;

    /// <summary>
    /// The remaining turns after the delay, including the opponent's turns, or <see cref="PERMANENT"/>.
    /// </summary>
    public int duration = duration;

    /// <summary>The remaining turns until the keyword takes effect, including the opponent's turns.</summary>
    public int delay = delay;

    internal bool IsDelayedOrTemporary => delay > 0 || !IsPermanent();

    public bool IsPermanent() => duration == PERMANENT;
}
