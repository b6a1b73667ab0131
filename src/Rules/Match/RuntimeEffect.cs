namespace Korvu.Gameplay;

/// <summary>An effect that a player gets after some turns.</summary>
public class RuntimeEffect(int id, AbilityEffect effect, int delay, Action<PlayerInfo>? onResolve)
{
    public int id = id;

    /// <summary>How many ends of turns are left.</summary>
    public int delay = delay;

    public AbilityEffect effect = effect;
    public Action<PlayerInfo>? onResolve = onResolve;

    public void ResolveEffect(PlayerInfo info) => onResolve?.Invoke(info);
}
