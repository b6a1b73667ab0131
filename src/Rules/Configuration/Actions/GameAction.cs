namespace Varnkit;

/// <summary>An action that the rules carry out at a fixed point of a match, such as the start of a turn.</summary>
public abstract class GameAction
{
    public GameActionTarget target;

    /// <summary>Currently, no caller passes cards or an ability.</summary>
    public abstract void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID);

    public void Execute(GameState state)
    {
        if (target == GameActionTarget.AllPlayers)
            foreach (var player in state.GetPlayersSortedById())
                Resolve(state, player, card: null, intialCard: null, abilityID: 0);
        else if (target == GameActionTarget.CurrentPlayer)
            Resolve(state, state.currentPlayer!, card: null, intialCard: null, abilityID: 0);
        else
            Resolve(state, state.currentOpponent!, card: null, intialCard: null, abilityID: 0);
    }
}
