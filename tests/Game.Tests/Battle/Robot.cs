using Korvu.Authoring.Tournament;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>Plays the local player's side of a match with common sense, by what a screen would call.</summary>
public sealed class Robot
{
    Hand? hand;
    bool hasChosen;
    int turn;

    static GameState State => GameplayService.gameState;

    /// <summary>Does what there is to do in this frame.</summary>
    public void Play()
    {
        if (!hasChosen)
        {
            ChooseStartingHand();
            return;
        }
        if (State is not { gameStarted: true, currentPlayer: { isActivePlayer: true } own } || !GameplayService.steps.IsSettled
            || !GameplayService.ActionQueue.IsIdle)
            return;
        hand ??= new Hand(State, own);
        if (turn != State.turn)
        {
            turn = State.turn;
            hand.StartTurn();
        }
        if (!hand.TakeAction())
            GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn()));
    }

    void ChooseStartingHand()
    {
        if (State.currentPlayer is not { } own || !State.players.Any(player => player.Value.isActivePlayer))
            return;
        hasChosen = true;
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] chosen = own.isActivePlayer ? [.. cards.Take(3)] : [.. cards.Take(4), new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        Send(NetworkProtocol.StartingHandSelection, new StartingHandSelectionMessage { playerNetId = own.photonID, cardIds = chosen });
    }

    static void Send(byte code, SeralizedMessage message) =>
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, code, ReceiverGroup.MasterClient, message.SeralizeData());

    static IEnumerator EndTurn()
    {
        GameplayService.Instance!.gameplayController!.StopTurn(State.currentPlayer);
        // As on the screen, the button needs a frame; the next turn may begin in it.
        yield return null;
    }

    sealed class Hand(GameState state, PlayerInfo own) : SensiblePlayer(state, own)
    {
        Player Player => (Player)Own.player;

        protected override void Play(RuntimeCard card, TargetData? target)
        {
            card.placementIndex = Own.board.cards.Count;
            Player.TryPlayCard(Own.HandCards.OfType<IHandCardView>().First(view => view.card == card), target);
        }

        protected override void Fight(RuntimeCard attacker, RuntimeCard attacked) =>
            Queue(Attack(() => Player.SendFightCreatureMessage(attacker, attacked)));

        protected override void FightHero(RuntimeCard attacker) =>
            Queue(Attack(() => Player.SendFightPlayerMessage(attacker, TargetData.Hero(Enemy))));

        protected override void UsePower(TargetData? target) => Queue(Player.ActivatePower(Own, target ?? new TargetData()));

        static void Queue(IEnumerator steps) => GameplayService.ActionQueue.QueueAction(new ActionQueueItem(steps));

        static IEnumerator Attack(Func<MatchStep> send)
        {
            var blow = send();
            yield return Wait.Seconds(UnseenBattle.Pace);
            blow.Take();
        }
    }
}
