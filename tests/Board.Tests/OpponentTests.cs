namespace Korvu.Board.Tests;

public sealed class OpponentTests
{
    const int StrawDummyId = 3;

    [Fact]
    public void A_card_of_the_opponent_turns_face_up_only_when_it_is_played()
    {
        using var match = new TestMatch();
        Assert.True(ShowsBack(MoveNewCardFromHand(card => TestMatch.Opponent.graveyard.AddCard(card))));
        Assert.False(ShowsBack(MoveNewCardFromHand(card =>
        {
            TestMatch.Opponent.board.AddCard(card);
            TestMatch.Screen.AddCreatureToOpponentBoard(card);
        })));

        // When a card leaves the opponent's hand, the screen moves a random one of the cards shown there. So the test
        // shows only one card.
        CardRenderHand MoveNewCardFromHand(Action<RuntimeCard> moveToNewZone)
        {
            foreach (var oldCard in TestMatch.Opponent.HandCards.ToArray())
                ((IBattleScreen)TestMatch.Screen).Remove(oldCard);
            TestMatch.Opponent.HandCards.Clear();
            TestMatch.Screen.AddCardToOpponentHand();
            var view = (CardView)TestMatch.Opponent.HandCards.Single();
            var card = TestMatch.Opponent.CreateCardAndAddToHand(new CardID(StrawDummyId, _isGold: false))!;
            TestMatch.Opponent.hand.RemoveCard(card);
            moveToNewZone(card);
            match.Advance(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void An_attack_lasts_until_the_defeated_fighter_has_left()
    {
        using var match = new TestMatch();
        var attacker = (BoardCreature)TestMatch.Opponent.BoardCards[0];
        var target = (BoardCreature)TestMatch.Player.BoardCards[0];
        var hasHit = false;
        var attack = (Engine.Routines.Routine)((IBattleScreen)TestMatch.Screen).Attacking(attacker, target, () =>
        {
            TestMatch.Player.BoardCards.Remove(target);
            TestMatch.Screen.MoveToGraveyard(target, isPlayer: true);
            hasHit = true;
        })!;
        match.AdvanceUntil(() => attack.IsDone);
        Assert.True(hasHit);
        Assert.False(target.Object.IsActive);
    }
}
