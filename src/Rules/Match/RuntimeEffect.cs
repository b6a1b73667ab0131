namespace Korvu.Gameplay;

/// <summary>A delayed effect on a player.</summary>
public class RuntimeEffect(int id, AbilityEffect effect, int delay, Action<PlayerInfo>? onResolve)
{
    public int id = id;

    /// <summary>How many turns are left, counting the turns of both players.</summary>
    public int delay = delay;

    public AbilityEffect effect = effect;
    public Action<PlayerInfo>? onResolve = onResolve;

    public void ResolveEffect(PlayerInfo info) => onResolve?.Invoke(info);
}
