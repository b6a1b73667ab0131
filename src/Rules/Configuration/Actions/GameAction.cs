namespace Varnkit;

/// <summary>Something that the rules do to players at a fixed point of a match.</summary>
public abstract class GameAction
{
    public GameActionTarget target;

    public abstract void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID);

    /// <summary>Does it once for each player that <see cref="target"/> stands for.</summary>
    public void Execute(GameState state)
    {
        if (target == GameActionTarget.AllPlayers)
            foreach (var player in state.GetPlayersById()) Resolve(state, player, null, null, 0);
        else if (target == GameActionTarget.CurrentPlayer)
            Resolve(state, state.currentPlayer!, null, null, 0);
        else
            Resolve(state, state.currentOpponent!, null, null, 0);
    }
}
