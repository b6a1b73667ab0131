namespace Korvu.Board.Tests;

/// <summary>What the player sees of the opponent's actions.</summary>
public sealed class OpponentTests
{
    const int StrawDummy = 3;

    static RuntimeZone Hand => Arena.Enemy.hand;

    [Fact]
    public void The_opponents_card_turns_over_when_played_but_not_when_lost()
    {
        using var arena = new Arena();
        Assert.True(ShowsBack(Take(card => Arena.Enemy.graveyard.AddCard(card))));
        Assert.False(ShowsBack(Take(card =>
        {
            Arena.Enemy.board.AddCard(card);
            Arena.Screen.AddCreatureToOpponentBoard(card);
        })));

        // The card that leaves the opponent's hand is one of the card backs in it, and here it is the only one.
        CardRenderHand Take(Action<RuntimeCard> put)
        {
            foreach (var other in Arena.Enemy.HandCards.ToArray())
                ((IBattleScreen)Arena.Screen).Remove(other);
            Arena.Enemy.HandCards.Clear();
            Arena.Screen.AddCardToOpponentHand();
            var view = (CardView)Arena.Enemy.HandCards.Single();
            var card = Arena.Enemy.CreateCardAndAddToHand(new CardID(StrawDummy, false))!;
            Hand.RemoveCard(card);
            put(card);
            arena.Play(0.6f);
            return (CardRenderHand)view.cardRender;
        }

        static bool ShowsBack(CardRenderHand card) => card.back.IsActiveSelf;
    }

    [Fact]
    public void The_next_attack_waits_until_the_defeated_fighter_has_left()
    {
        using var arena = new Arena();
        var (attacker, target, leaves) =
            ((BoardCreature)Arena.Enemy.BoardCards[0], (BoardCreature)Arena.Own.BoardCards[0], false);
        var blow = (Engine.Routines.Routine)((IBattleScreen)Arena.Screen).Attacking(attacker, target, () =>
        {
            Arena.Own.BoardCards.Remove(target);
            Arena.Screen.MoveToGraveyard(target, isPlayer: true);
            leaves = true;
        })!;
        arena.PlayUntil(() => blow.IsDone);
        Assert.Equal((true, false), (leaves, target.Object.IsActive));
    }
}
