/*
 * Plays practice matches in which the player's device and the referee run in one process, each
 * with its own copy of the game state. StartMatchAndWaitForTurn brings a match to the local
 * player's turn. A test then changes one copy or both, lets game time pass with Play or PlayUntil,
 * and compares what the copies hold. Cards are matched across copies by instanceId.
 */
namespace Korvu.Game.Tests.Battle;

public class TurnTests
{
    /// <summary>
    /// Looked up again at each use, so it follows a new match. It can be read only once a match has
    /// a MasterServerManager.
    /// </summary>
    static GameState RefereeState => MasterServerManager.Instance!.gameState;

    [Fact]
    public void A_player_who_does_nothing_gets_a_shorter_next_turn()
    {
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var localPlayer = StartMatchAndWaitForTurn(game);
        Assert.Equal(75, RefereeState.turnDuration);

        // After 74 of the 75 seconds about 1 is left. The upper bound of 7 lets the referee's
        // clock lag by almost 6 seconds.
        game.Play(74);
        // About one second is left, but the referee's clock may be a few seconds off.
        Assert.True(RefereeState.timeRemaining is > 0 and < 7);
        // Now 84 seconds have passed, which is beyond 75 even with such a lag, and the remaining
        // time stops at 0 instead of going negative.
        game.Play(10);
        Assert.Equal(0, RefereeState.timeRemaining);
        // Only the player's device ends the turn. Its screen would do so now, but this test has no screen.
        Assert.True(localPlayer.isActivePlayer);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
        Assert.False(localPlayer.isActivePlayer);
        // Waits through the opponent's whole turn, because the shorter duration applies to the
        // player's next one.
        game.PlayUntil(() => localPlayer.isActivePlayer, timeoutGameSeconds: 200);
        Assert.Equal(7, RefereeState.turnDuration);
    }

    [Fact]
    public void A_card_that_the_referee_refuses_is_back_in_the_hand_by_the_next_turn()
    {
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var localPlayer = StartMatchAndWaitForTurn(game);
        var card = game.AddCard(localPlayer, id: 2);
        localPlayer.mana.baseValue = 10;
        // Only the referee's copy lacks the mana. The player's device therefore accepts the card
        // and shows it on the board, while the referee refuses it.
        RefereeState.players[localPlayer.photonID].mana.baseValue = -10;
        var cardView = localPlayer.HandCards.OfType<IHandCardView>().First(view => view.card == card);
        ((Player)localPlayer.player).TryPlayCard(cardView, null);
        // Proves that the card really left the hand on the player's side. Without this step the
        // test could pass although nothing was ever played.
        game.PlayUntil(() => localPlayer.board.cards.Contains(card));
        game.Play(3);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
        game.PlayUntil(() => localPlayer.isActivePlayer, timeoutGameSeconds: 200);

        var refereePlayer = RefereeState.players[localPlayer.photonID];
        Assert.Contains(refereePlayer.hand.cards, refereeCard => refereeCard.instanceId == card.instanceId);
        // Compares the ids in order, so a card that came back to a different place would fail as
        // well.
        foreach (var (localZone, refereeZone) in new[] { (localPlayer.hand, refereePlayer.hand),
            (localPlayer.board, refereePlayer.board) })
            Assert.Equal(refereeZone.cards.Select(other => other.instanceId),
                localZone.cards.Select(other => other.instanceId));
        Assert.Equal(refereePlayer.mana.effectiveValue, localPlayer.mana.effectiveValue);
    }

    [Fact]
    public void A_player_who_is_healed_after_a_deadly_attack_still_loses()
    {
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var localPlayer = StartMatchAndWaitForTurn(game);
        // Card 157 attacks with 6 damage and heals the attacked player by 1.
        var fighter = game.AddCard(localPlayer, id: 157, GameEnums.GameZonesEnum.Board);
        var opponent = GameplayService.gameState.currentOpponent!;
        // A life of 6 equals the damage, so the attack brings it to exactly 0 and the healing
        // would lift it to 1. Both copies need the same value, or they would disagree about the
        // result.
        foreach (var copy in MatchFixture.StateCopies)
            copy.players[opponent.photonID].life.baseValue = 6;
        ((Player)localPlayer.player).SendFightPlayerMessage(fighter, TargetData.Hero(opponent)).Apply();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    [Fact]
    public void A_player_who_gives_up_loses()
    {
        using var game = new MatchFixture();
        StartAndGiveUpMatch(game);
        Assert.True(game.IsMatchOver);
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);
    }

    [Fact]
    public void The_copies_of_a_match_stay_equal_if_the_previous_match_was_given_up()
    {
        using var game = new MatchFixture();
        StartAndGiveUpMatch(game);
        // Lets the first match run on for a moment after its end and then leaves it, so that the
        // second search starts from the menu.
        game.Play(3);
        game.LeaveMatch();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, timeoutGameSeconds: 3000);
        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates));
    }

    [Fact]
    public void A_card_that_is_created_in_the_hand_does_not_change_the_deck()
    {
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var localPlayer = StartMatchAndWaitForTurn(game);
        game.Play(5);
        // Measured before the cards are created, to compare with the sizes afterwards.
        var (deckSize, handSize) = (localPlayer.deck.numCards, localPlayer.hand.cards.Count);
        // Spells use DrawSpecificCards to create cards in the hand.
        foreach (var copy in (GameState[])[GameplayService.gameState, RefereeState])
        {
            var player = copy.GetPlayer(localPlayer.photonID)!;
            // Uses the first card in the hand as the model, so the hand must not be empty. Each
            // copy creates a card of its own, and both must do so to stay equal.
            copy.effectSolver!.DrawSpecificCards(player, [player.CreateRuntimeCard(player.hand.cards[0].cardId)!]);
        }
        game.Play(3);
        Assert.Equal((deckSize, handSize + 1), (localPlayer.deck.numCards, localPlayer.hand.cards.Count));
    }

    [Fact]
    public void A_player_sees_no_new_card_when_the_opponent_draws_into_a_full_hand()
    {
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        StartMatchAndWaitForTurn(game);
        var computer = RefereeState.currentOpponent!;
        // One draw more than there is room for. If the limit were 10 and the hand held 4, 6 cards
        // would be missing and 7 would be drawn: six messages with the count 1, then one with 0.
        var missingCardCount = RefereeState.environment.tables.maxHandSize - computer.hand.cards.Count;
        var oldMessageCount = game.Log!.Messages.Count;
        RefereeState.effectSolver!.DrawCards(computer.photonID, missingCardCount + 1, targetInfo: null);
        game.Play(1);
        var messageStart = $" {NetworkProtocol.OpponentDrewCards} [{computer.photonID},";
        // Skips the messages from before the draw. The count is the second value in the brackets,
        // the text between the first two commas.
        var shownCardCounts = game.Log.Messages.Skip(oldMessageCount)
            .Where(message => message.Contains(messageStart)).Select(message => message.Split(',')[1]);
        Assert.Equal([.. Enumerable.Repeat("1", missingCardCount), "0"], shownCardCounts);
    }

    static PlayerInfo StartMatchAndWaitForTurn(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        // The first call of Play only chooses the starting hand.
        new MatchBot().Play();
        // This object is kept and polled, since callers go on using it as the player's own copy.
        var localPlayer = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => localPlayer.isActivePlayer);
        return localPlayer;
    }

    static void StartAndGiveUpMatch(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && GameplayService.gameState.gameStarted);
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        // The resignation goes straight to the referee. A caller checks IsMatchOver without
        // playing on, so the match must be over when this call returns.
        MasterServerManager.Instance!.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign,
            message.SeralizeData(), Korvu.Realtime.ReceiverGroup.MasterClient);
    }
}
