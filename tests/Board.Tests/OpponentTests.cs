namespace Korvu.Board.Tests;

public sealed class OpponentTests
{
    const int StrawDummyId = 3;

    [Fact]
    public void A_card_of_the_opponent_turns_face_up_only_when_it_is_played()
    {
        using var arena = new Arena();
        Assert.True(ShowsBack(RemoveFromHand(card => Arena.Opponent.graveyard.AddCard(card))));
        Assert.False(ShowsBack(RemoveFromHand(card =>
        {
            Arena.Opponent.board.AddCard(card);
            Arena.Screen.AddCreatureToOpponentBoard(card);
        })));

        // A random face-down card leaves the hand, so the hand contains only one card.
        CardRenderHand RemoveFromHand(Action<RuntimeCard> moveToNewZone)
        {
            foreach (var oldCard in Arena.Opponent.HandCards.ToArray())
                ((IBattleScreen)Arena.Screen).Remove(oldCard);
            Arena.Opponent.HandCards.Clear();
            Arena.Screen.AddCardToOpponentHand();
            var view = (CardView)Arena.Opponent.HandCards.Single();
            var card = Arena.Opponent.CreateCardAndAddToHand(new CardID(StrawDummyId, _isGold: false))!;
            Arena.Opponent.hand.RemoveCard(card);
            moveToNewZone(card);
            arena.Advance(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void An_attack_lasts_until_the_defeated_fighter_has_left()
    {
        using var arena = new Arena();
        var attacker = (BoardCreature)Arena.Opponent.BoardCards[0];
        var target = (BoardCreature)Arena.Player.BoardCards[0];
        var hasHit = false;
        var attack = (Engine.Routines.Routine)((IBattleScreen)Arena.Screen).Attacking(attacker, target, () =>
        {
            Arena.Player.BoardCards.Remove(target);
            Arena.Screen.MoveToGraveyard(target, isPlayer: true);
            hasHit = true;
        })!;
        arena.AdvanceUntil(() => attack.IsDone);
        Assert.True(hasHit);
        Assert.False(target.Object.IsActive);
    }
}
