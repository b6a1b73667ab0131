namespace Korvu.Board.Tests;

public sealed class OpponentTests
{
    const int StrawDummyId = 3;

    [Fact]
    public void A_card_of_the_opponent_turns_face_up_only_when_it_is_played()
    {
        using var arena = new TestArena();
        Assert.True(ShowsBack(RemoveFromHand(card => TestArena.Opponent.graveyard.AddCard(card))));
        Assert.False(ShowsBack(RemoveFromHand(card =>
        {
            TestArena.Opponent.board.AddCard(card);
            TestArena.Screen.AddCreatureToOpponentBoard(card);
        })));

        // The game shows a random card leaving the opponent's hand, so the test shows only one card there.
        CardRenderHand RemoveFromHand(Action<RuntimeCard> moveToNewZone)
        {
            foreach (var oldCard in TestArena.Opponent.HandCards.ToArray())
                ((IBattleScreen)TestArena.Screen).Remove(oldCard);
            TestArena.Opponent.HandCards.Clear();
            TestArena.Screen.AddCardToOpponentHand();
            var view = (CardView)TestArena.Opponent.HandCards.Single();
            var card = TestArena.Opponent.CreateCardAndAddToHand(new CardID(StrawDummyId, _isGold: false))!;
            TestArena.Opponent.hand.RemoveCard(card);
            moveToNewZone(card);
            arena.Advance(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void An_attack_lasts_until_the_defeated_fighter_has_left()
    {
        using var arena = new TestArena();
        var attacker = (BoardCreature)TestArena.Opponent.BoardCards[0];
        var target = (BoardCreature)TestArena.Player.BoardCards[0];
        var hasHit = false;
        var attack = (Engine.Routines.Routine)((IBattleScreen)TestArena.Screen).Attacking(attacker, target, () =>
        {
            TestArena.Player.BoardCards.Remove(target);
            TestArena.Screen.MoveToGraveyard(target, isPlayer: true);
            hasHit = true;
        })!;
        arena.AdvanceUntil(() => attack.IsDone);
        Assert.True(hasHit);
        Assert.False(target.Object.IsActive);
    }
}
