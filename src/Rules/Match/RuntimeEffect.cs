namespace Korvu.Gameplay;

/// <summary>A delayed effect on a player.</summary>
public class RuntimeEffect(int id, AbilityEffect effect, int delay, Action<PlayerInfo>? onResolve)
{
    public int id = id;

    /// <summary>The remaining turns until the effect happens, including the opponent's turns.</summary>
    public int delay = delay;

    public AbilityEffect effect = effect;
    public Action<PlayerInfo>? onResolve = onResolve;

    public void ResolveEffect(PlayerInfo info) => onResolve?.Invoke(info);
}
