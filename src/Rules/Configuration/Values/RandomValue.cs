namespace Varnkit;

/// <summary>A random number from <see cref="min"/> to <see cref="max"/>. Currently unused.</summary>
public class RandomValue : Value
{
    public int min;
    public int max;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        state.effectSolver!.GetRandomNumber(min, max + 1, false);
}
