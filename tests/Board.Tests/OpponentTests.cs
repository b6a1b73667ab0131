namespace Korvu.Board.Tests;

/// <summary>Tests how the opponent's actions are shown.</summary>
public sealed class OpponentTests
{
    const int StrawDummy = 3;

    static RuntimeZone Hand => Arena.Opponent.hand;

    [Fact]
    public void A_card_of_the_opponent_is_turned_over_when_played_but_not_when_discarded()
    {
        using var arena = new Arena();
        Assert.True(ShowsBack(RemoveFromHand(card => Arena.Opponent.graveyard.AddCard(card))));
        Assert.False(ShowsBack(RemoveFromHand(card =>
        {
            Arena.Opponent.board.AddCard(card);
            Arena.Screen.AddCreatureToOpponentBoard(card);
        })));

        // The screen may remove any of the opponent's face-down cards, so the hand contains only one.
        CardRenderHand RemoveFromHand(Action<RuntimeCard> moveCard)
        {
            foreach (var oldCard in Arena.Opponent.HandCards.ToArray())
                ((IBattleScreen)Arena.Screen).Remove(oldCard);
            Arena.Opponent.HandCards.Clear();
            Arena.Screen.AddCardToOpponentHand();
            var view = (CardView)Arena.Opponent.HandCards.Single();
            var card = Arena.Opponent.CreateCardAndAddToHand(new CardID(StrawDummy, false))!;
            Hand.RemoveCard(card);
            moveCard(card);
            arena.Advance(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void An_attack_lasts_until_the_defeated_fighter_has_left()
    {
        using var arena = new Arena();
        var (attacker, target, hasHit) =
            ((BoardCreature)Arena.Opponent.BoardCards[0], (BoardCreature)Arena.Player.BoardCards[0], false);
        var attack = (Engine.Routines.Routine)((IBattleScreen)Arena.Screen).Attacking(attacker, target, () =>
        {
            Arena.Player.BoardCards.Remove(target);
            Arena.Screen.MoveToGraveyard(target, isPlayer: true);
            hasHit = true;
        })!;
        arena.AdvanceUntil(() => attack.IsDone);
        Assert.Equal((true, false), (hasHit, target.Object.IsActive));
    }
}
