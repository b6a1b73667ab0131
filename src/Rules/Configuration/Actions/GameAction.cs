namespace Varnkit;

/// <summary>An action that the rules carry out at a fixed point of a match, such as the start of a turn.</summary>
public abstract class GameAction
{
    public GameActionTarget target;

    /// <summary>
    /// Carries out the action for one player. The cards and the ability are unused, so callers pass null and 0.
    /// </summary>
    public abstract void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID);

    /// <summary>Carries out the action for the players in <see cref="target"/>.</summary>
    public void Execute(GameState state)
    {
        if (target == GameActionTarget.AllPlayers)
            foreach (var player in state.GetSortedPlayers()) Resolve(state, player, null, null, 0);
        else if (target == GameActionTarget.CurrentPlayer)
            Resolve(state, state.currentPlayer!, null, null, 0);
        else
            Resolve(state, state.currentOpponent!, null, null, 0);
    }
}
