using Korvu.Authoring.Tournament;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>Plays sensibly for the local player, and calls the same methods as the battle screen.</summary>
public sealed class MatchBot
{
    SensiblePlayer? strategy;
    IEnumerator<MatchAction>? actions;
    bool hasStartingHand;
    int plannedTurn;

    static GameState State => GameplayService.gameState;

    /// <summary>Performs the next action if the match is ready for one. Must be called in each frame.</summary>
    public void Play()
    {
        if (!hasStartingHand)
        {
            ChooseStartingHand();
            return;
        }
        if (State is not { gameStarted: true, currentPlayer: { isActivePlayer: true } localPlayer }
            || !GameplayService.steps.IsIdle
            || !GameplayService.ActionQueue.IsIdle)
            return;
        strategy ??= new SensiblePlayer(State, localPlayer);
        if (plannedTurn != State.turn)
            (plannedTurn, actions) = (State.turn, strategy.PlayTurn().GetEnumerator());
        if (actions!.MoveNext())
            Perform(actions.Current, localPlayer);
        else
            GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn()));
    }

    void ChooseStartingHand()
    {
        if (State.currentPlayer is not { } localPlayer || !State.players.Any(player => player.Value.isActivePlayer))
            return;
        hasStartingHand = true;
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] startingHand = localPlayer.isActivePlayer ? [.. cards.Take(3)]
            : [.. cards.Take(4), new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        Send(NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage { playerNetId = localPlayer.photonID, cardIds = startingHand });
    }

    static void Send(byte code, SeralizedMessage message) =>
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, code, ReceiverGroup.MasterClient, message.SeralizeData());

    static IEnumerator EndTurn()
    {
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentPlayer);
        // Waits for a frame, as the "End turn" button does.
        yield return null;
    }

    static void Perform(MatchAction action, PlayerInfo localPlayer)
    {
        var player = (Player)localPlayer.player;
        switch (action)
        {
            case MatchAction.PlayCard play:
                var view = localPlayer.HandCards.OfType<IHandCardView>()
                    .First(view => view.card.instanceId == play.Card);
                view.card.placementIndex = play.BoardIndex;
                player.TryPlayCard(view, play.Target);
                break;
            case MatchAction.Attack attack:
                AddToQueue(Attack(player, localPlayer.board.Find(attack.Attacker)
                    ?? localPlayer.weapons.Find(attack.Attacker)!, attack.Fighter));
                break;
            case MatchAction.UsePower power:
                AddToQueue(player.ActivatePower(localPlayer, power.Target ?? new TargetData()));
                break;
        }
    }

    static void AddToQueue(IEnumerator action) =>
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(action));

    static IEnumerator Attack(Player player, RuntimeCard attacker, int? targetId)
    {
        var enemy = State.currentOpponent!;
        var attack = targetId is { } fighterId
            ? player.SendFightCreatureMessage(attacker, enemy.board.Find(fighterId)!)
            : player.SendFightPlayerMessage(attacker, TargetData.Hero(enemy));
        yield return Wait.Seconds(HeadlessBattle.AnimationTime);
        attack.Apply();
    }
}
