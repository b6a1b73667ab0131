namespace Korvu.Gameplay;

/// <summary>
/// A keyword on a card. A delayed one has no effect yet, but the card cannot get the same keyword again meanwhile.
/// </summary>
public sealed class RuntimePassive(int passiveId, int duration, int delay)
{
    public const int PERMANENT = 0;

    /// <summary>A <see cref="CardPassivesEnum"/>.</summary>
    public int passiveId = passiveId;

    /// <summary>How many ends of turns it lasts after the delay. <see cref="PERMANENT"/> never ends.</summary>
    public int duration = duration;

    /// <summary>How many ends of turns are left before it takes effect.</summary>
    public int delay = delay;

    internal bool ChangesWithTime => delay > 0 || !IsPermanent();

    public bool IsPermanent() => duration == PERMANENT;
}
