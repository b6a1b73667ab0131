/*
 * Plays one side of a match by calling Play once per frame. The first calls try to send a starting
 * hand; later calls act only while it is the local player's turn and both the steps and the action
 * queue are idle. SensiblePlayer plans the actions once per turn, and the stored enumerator hands
 * out one per call, which Perform turns into a call on Player or an item in the queue. When the
 * plan is used up, the end of the turn is queued instead.
 */
using Korvu.Authoring.Tournament;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>Plays for the local player through the methods that the battle screen calls.</summary>
public sealed class MatchBot
{
    SensiblePlayer? strategy;
    IEnumerator<PlayerAction>? plannedActions;
    bool hasChosenStartingHand;
    /// <summary>
    /// The turn that plannedActions belongs to. It starts at 0, so the first plan is made once
    /// State.turn is something else.
    /// </summary>
    int plannedTurn;

    static GameState State => GameplayService.gameState;

    /// <summary>Performs at most one action. Must be called in every frame to play a whole match.</summary>
    public void Play()
    {
        if (!hasChosenStartingHand)
        {
            ChooseStartingHand();
            return;
        }
        // Waiting for both to be idle lets the previous action finish before the next one is taken
        // from the plan.
        if (State is not { gameStarted: true, currentPlayer: { isActivePlayer: true } localPlayer }
            || !GameplayService.steps.IsIdle
            || !GameplayService.ActionQueue.IsIdle)
            return;
        // The strategy keeps the state and player of the first own turn, so a bot serves a single
        // match.
        strategy ??= new SensiblePlayer(State, localPlayer);
        if (plannedTurn != State.turn)
            (plannedTurn, plannedActions) = (State.turn, strategy.ChooseActions().GetEnumerator());
        if (plannedActions!.MoveNext())
            Perform(plannedActions.Current, localPlayer);
        else
            GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn()));
    }

    void ChooseStartingHand()
    {
        // Returning before the flag is set makes the next frame try again.
        if (State.currentPlayer is not { } localPlayer || !State.players.Any(player => player.Value.isActivePlayer))
            return;
        hasChosenStartingHand = true;
        // Turns deck entries into single cards: an entry with amount 2 yields its id twice.
        var deckCards = GameplayService.PlayerData.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(deckCards);
        // The player who begins sends 3 cards; the other sends 4 and the coin card, so 5.
        CardID[] startingHand = localPlayer.isActivePlayer ? [.. deckCards.Take(3)]
            : [.. deckCards.Take(4), new CardID(MasterServerManager.Settings.ManaCoinCardID, _isGold: false)];
        Send(NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage { playerNetId = localPlayer.photonID, cardIds = startingHand });
    }

    static void Send(byte eventType, SeralizedMessage message) =>
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            actorID: null, eventType, ReceiverGroup.MasterClient, message.SeralizeData());

    /// <summary>
    /// The body runs when the queue advances the iterator, not when EndTurn() is called.
    /// </summary>
    static IEnumerator EndTurn()
    {
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentPlayer);
        yield return null;
    }

    static void Perform(PlayerAction action, PlayerInfo localPlayer)
    {
        var player = (Player)localPlayer.player;
        switch (action)
        {
            case PlayerAction.PlayCard play:
                // The plan names a card by instance id, while TryPlayCard needs its view. First
                // throws if the card has left the hand.
                var cardView = localPlayer.HandCards.OfType<IHandCardView>()
                    .First(view => view.card.instanceId == play.Card);
                cardView.card.placementIndex = play.BoardIndex;
                player.TryPlayCard(cardView, play.Target);
                break;
            case PlayerAction.Attack attack:
                // The attacker may be a creature or a weapon, so the weapons are searched when the
                // board has no such id.
                AddToQueue(Attack(player, localPlayer.board.Find(attack.Attacker)
                    ?? localPlayer.weapons.Find(attack.Attacker)!, targetFighterId: attack.Fighter));
                break;
            case PlayerAction.UsePower power:
                AddToQueue(player.ActivatePower(localPlayer, power.Target ?? new TargetData()));
                break;
        }
    }

    static void AddToQueue(IEnumerator action) =>
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(action));

    static IEnumerator Attack(Player player, RuntimeCard attacker, int? targetFighterId)
    {
        // Targets are looked up when the queue runs this, not when the attack was planned. Without
        // a fighter id, the attack goes to the opposing hero.
        var opponent = State.currentOpponent!;
        var attackStep = targetFighterId is { } fighterId
            ? player.SendFightCreatureMessage(attacker, opponent.board.Find(fighterId)!)
            : player.SendFightPlayerMessage(attacker, TargetData.Hero(opponent));
        // The message is sent before this wait, and the result is applied to this device's copy
        // after it.
        yield return Wait.Seconds(HeadlessBattle.SimulatedAnimationSeconds);
        attackStep.Apply();
    }
}
