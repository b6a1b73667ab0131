namespace Varnkit;

/// <summary>Currently unused.</summary>
public class RandomValue : Value
{
    public int min;
    public int max;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        state.effectSolver!.GetRandomNumber(min, max + 1, nonRandom: false);
}
