namespace Korvu.Gameplay;

/// <summary>Something that happens to a player some turn ends from now.</summary>
public class RuntimeEffect(int id, AbilityEffect effect, int delay, Action<PlayerInfo>? onResolve)
{
    public int id = id;

    /// <summary>Turn ends still to pass.</summary>
    public int delay = delay;
    public AbilityEffect effect = effect;
    public Action<PlayerInfo>? onResolve = onResolve;

    public void ResolveEffect(PlayerInfo info) => onResolve?.Invoke(info);
}
