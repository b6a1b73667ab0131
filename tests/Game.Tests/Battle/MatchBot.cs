using Korvu.Authoring.Tournament;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Plays for the local player with sensible decisions, through the same methods as the battle screen.
/// </summary>
public sealed class MatchBot
{
    SensiblePlayer? strategy;
    IEnumerator<MatchAction>? actions;
    bool hasChosen;
    int turn;

    static GameState State => GameplayService.gameState;

    /// <summary>Performs the next action if the match is ready for one. Must be called in each frame.</summary>
    public void Play()
    {
        if (!hasChosen)
        {
            ChooseStartingHand();
            return;
        }
        if (State is not { gameStarted: true, currentPlayer: { isActivePlayer: true } own }
            || !GameplayService.steps.IsIdle
            || !GameplayService.ActionQueue.IsIdle)
            return;
        strategy ??= new SensiblePlayer(State, own);
        if (turn != State.turn)
            (turn, actions) = (State.turn, strategy.PlayTurn().GetEnumerator());
        if (actions!.MoveNext())
            Perform(actions.Current, own);
        else
            GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn()));
    }

    void ChooseStartingHand()
    {
        if (State.currentPlayer is not { } own || !State.players.Any(player => player.Value.isActivePlayer))
            return;
        hasChosen = true;
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] chosen = own.isActivePlayer ? [.. cards.Take(3)]
            : [.. cards.Take(4), new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        Send(NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage { playerNetId = own.photonID, cardIds = chosen });
    }

    static void Send(byte code, SeralizedMessage message) =>
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, code, ReceiverGroup.MasterClient, message.SeralizeData());

    static IEnumerator EndTurn()
    {
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentPlayer);
        // The button on the screen also takes one frame. The next turn may already begin in that frame.
        yield return null;
    }

    static void Perform(MatchAction action, PlayerInfo own)
    {
        var player = (Player)own.player;
        switch (action)
        {
            case MatchAction.PlayCard play:
                var view = own.HandCards.OfType<IHandCardView>().First(view => view.card.instanceId == play.Card);
                view.card.placementIndex = play.BoardIndex;
                player.TryPlayCard(view, play.Target);
                break;
            case MatchAction.Attack attack:
                Queue(Attack(player, own.board.Find(attack.Attacker)
                    ?? own.weapons.Find(attack.Attacker)!, attack.Fighter));
                break;
            case MatchAction.UsePower power:
                Queue(player.ActivatePower(own, power.Target ?? new TargetData()));
                break;
        }
    }

    static void Queue(IEnumerator steps) => GameplayService.ActionQueue.QueueAction(new ActionQueueItem(steps));

    static IEnumerator Attack(Player player, RuntimeCard attacker, int? fighter)
    {
        var enemy = State.currentOpponent!;
        var attack = fighter is { } attacked
            ? player.SendFightCreatureMessage(attacker, enemy.board.Find(attacked)!)
            : player.SendFightPlayerMessage(attacker, TargetData.Hero(enemy));
        yield return Wait.Seconds(HeadlessBattle.AnimationTime);
        attack.Apply();
    }
}
