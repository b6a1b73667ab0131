namespace Korvu.Gameplay;

/// <summary>A keyword on a card. While it is delayed it does not count, yet it keeps a second one of its kind away.</summary>
public sealed class RuntimePassive(int passiveId, int duration, int delay)
{
    public const int PERMANENT = 0;

    /// <summary>A <see cref="CardPassivesEnum"/>.</summary>
    public int passiveId = passiveId;

    /// <summary>Turn ends that it stays once it counts; <see cref="PERMANENT"/> never expires.</summary>
    public int duration = duration;

    /// <summary>Turn ends until it counts.</summary>
    public int delay = delay;

    internal bool ChangesWithTime => delay > 0 || !IsPermanent();

    public bool IsPermanent() => duration == PERMANENT;
}
