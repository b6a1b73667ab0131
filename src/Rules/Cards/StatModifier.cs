using Korvu.Rules.Match;

namespace Korvu.Gameplay;

public sealed class StatModifier(int value, int duration, int delay, bool fromAura)
{
    public const int PERMANENT = 0;

    /// <summary>After this modifier has been removed from its stat, a new modifier can get the same id.</summary>
    public int id;
    public int value = value;

    /// <summary>How many more turns the modifier lasts after the delay, including the opponent's turns.</summary>
    public int duration = duration;

    /// <summary>The remaining turns of both players before the modifier takes effect.</summary>
    public int delay = delay;

    /// <summary>Unlike the id, the index is never used again.</summary>
    public int index;
    public bool fromAura = fromAura;

    public bool IsPermanent() => duration == PERMANENT;

    /// <summary>Searches all stats, because an effect can move modifiers between Attack and Life.</summary>
    public void RemoveFrom(OrderedMap<int, Stat> stats)
    {
        foreach (var stat in stats.Values)
            if (stat.HasModifier(this))
                stat.RemoveModifier(id, invokeUpdate: true);
    }
}
