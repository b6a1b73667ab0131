namespace Korvu.Board.Tests;

/// <summary>Tests how the opponent's actions are shown.</summary>
public sealed class OpponentTests
{
    const int StrawDummy = 3;

    static RuntimeZone Hand => Arena.Enemy.hand;

    [Fact]
    public void The_opponents_card_turns_over_when_played_but_not_when_lost()
    {
        using var arena = new Arena();
        Assert.True(ShowsBack(RemoveFromHand(card => Arena.Enemy.graveyard.AddCard(card))));
        Assert.False(ShowsBack(RemoveFromHand(card =>
        {
            Arena.Enemy.board.AddCard(card);
            Arena.Screen.AddCreatureToOpponentBoard(card);
        })));

        // Any of the card backs in the opponent's hand could leave it, so the hand contains only one here.
        CardRenderHand RemoveFromHand(Action<RuntimeCard> moveCard)
        {
            foreach (var other in Arena.Enemy.HandCards.ToArray())
                ((IBattleScreen)Arena.Screen).Remove(other);
            Arena.Enemy.HandCards.Clear();
            Arena.Screen.AddCardToOpponentHand();
            var view = (CardView)Arena.Enemy.HandCards.Single();
            var card = Arena.Enemy.CreateCardAndAddToHand(new CardID(StrawDummy, false))!;
            Hand.RemoveCard(card);
            moveCard(card);
            arena.Advance(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void The_next_attack_waits_until_the_defeated_fighter_has_left()
    {
        using var arena = new Arena();
        var (attacker, target, hasLeft) =
            ((BoardCreature)Arena.Enemy.BoardCards[0], (BoardCreature)Arena.Own.BoardCards[0], false);
        var attack = (Engine.Routines.Routine)((IBattleScreen)Arena.Screen).Attacking(attacker, target, () =>
        {
            Arena.Own.BoardCards.Remove(target);
            Arena.Screen.MoveToGraveyard(target, isPlayer: true);
            hasLeft = true;
        })!;
        arena.AdvanceUntil(() => attack.IsDone);
        Assert.Equal((true, false), (hasLeft, target.Object.IsActive));
    }
}
