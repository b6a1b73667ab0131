namespace Korvu.Rules.Tests;

public class MatchBasicsTests
{
    readonly Battle battle = new();

    /// <summary>Compares the numbers 1, 2 and 3 with the number 2.</summary>
    [Theory]
    [InlineData(ConditionOperator.LessThan, "<", true, false, false)]
    [InlineData(ConditionOperator.LessThanOrEqualTo, "<=", true, true, false)]
    [InlineData(ConditionOperator.EqualTo, "==", false, true, false)]
    [InlineData(ConditionOperator.GreaterThanOrEqualTo, ">=", false, true, true)]
    [InlineData(ConditionOperator.GreaterThan, ">", false, false, true)]
    [InlineData((ConditionOperator)7, ">", false, false, false)]
    public void Condition_operators_compare_two_numbers(
        ConditionOperator op, string symbol, bool isTrueFor1, bool isTrueFor2, bool isTrueFor3)
    {
        Assert.Equal((isTrueFor1, isTrueFor2, isTrueFor3), (op.IsTrue(1, 2), op.IsTrue(2, 2), op.IsTrue(3, 2)));
        Assert.Equal(symbol, ConditionOperators.GetReadableConditionOperator(op));
    }

    [Fact]
    public void A_players_third_turn_gives_three_mana_and_one_card()
    {
        var card = battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), false))!;
        battle.Player.numTurn = 3;
        foreach (var action in new GameProperties().turnStartActions) action.Execute(battle.State);
        Assert.Equal(3, battle.Player.Mana());
        Assert.Equal([card], battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void A_player_without_life_loses()
    {
        var condition = new GameProperties().endGameConditions.Single();
        battle.Player.life.baseValue = 1;
        Assert.False(condition.IsTrue(battle.Player));
        battle.Player.life.baseValue = 0;
        Assert.True(condition.IsTrue(battle.Player));
        Assert.Equal(EndGameType.Loss, condition.type);
    }

    [Fact]
    public void Only_cards_from_the_deck_move_to_the_starting_hand()
    {
        var standardCard = new CardID(battle.DefineFighter(1, 1), false);
        var goldCard = new CardID(standardCard.id, true);
        var unknownCard = new CardID(9999, false);
        battle.Player.CreateCardAndAddToDeck(standardCard);
        battle.Player.CreateCardAndAddToDeck(standardCard);
        var action = new MoveSpecificCardsAction(
            0, 1, GameActionTarget.CurrentPlayer, [standardCard, goldCard, unknownCard], true);
        action.Execute(battle.State);
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
        Assert.Single(battle.Player.Cards(GameZonesEnum.Deck));
    }

    [Fact]
    public void A_target_is_sent_as_four_values()
    {
        var sent = new TargetData { hasTarget = true, targetPhotonID = 4, cardInstance = 41 };
        var received = new TargetData();
        received.DeseralizeData(sent.SeralizeData());
        Assert.Equivalent(sent, received);

        foreach (var invalidData in new object[] { "target", new object[] { true, 4, false },
            new object[] { 1, 4, false, 41 } })
            Assert.Throws<ArgumentException>(() => received.DeseralizeData(invalidData));
    }

    [Fact]
    public void The_same_seed_always_gives_the_same_random_numbers()
    {
        var random = new MatchRandom(2026);
        Assert.Equal([331, 213, 239, 600, 505, 747, 344, 664], Enumerable.Range(0, 8).Select(_ => random.Next(1000)));
    }
}
