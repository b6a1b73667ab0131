namespace Korvu.Rules.Tests;

public class MatchBasicsTests
{
    const ConditionOperator UndefinedOperator = (ConditionOperator)7;

    readonly Battle battle = new();

    [Theory]
    [InlineData(ConditionOperator.LessThan, true, false, false)]
    [InlineData(ConditionOperator.LessThanOrEqualTo, true, true, false)]
    [InlineData(ConditionOperator.EqualTo, false, true, false)]
    [InlineData(ConditionOperator.GreaterThanOrEqualTo, false, true, true)]
    [InlineData(ConditionOperator.GreaterThan, false, false, true)]
    [InlineData(UndefinedOperator, false, false, false)]
    public void A_condition_operator_compares_two_numbers(
        ConditionOperator conditionOperator, bool isTrueIfLess, bool isTrueIfEqual, bool isTrueIfGreater)
    {
        Assert.Equal(isTrueIfLess, conditionOperator.IsTrue(1, 2));
        Assert.Equal(isTrueIfEqual, conditionOperator.IsTrue(2, 2));
        Assert.Equal(isTrueIfGreater, conditionOperator.IsTrue(3, 2));
    }

    [Theory]
    [InlineData(ConditionOperator.LessThan, "<")]
    [InlineData(ConditionOperator.LessThanOrEqualTo, "<=")]
    [InlineData(ConditionOperator.EqualTo, "==")]
    [InlineData(ConditionOperator.GreaterThanOrEqualTo, ">=")]
    [InlineData(ConditionOperator.GreaterThan, ">")]
    // An undefined operator is written like GreaterThan, although its condition is never true.
    [InlineData(UndefinedOperator, ">")]
    public void A_condition_operator_has_a_symbol(ConditionOperator conditionOperator, string symbol) =>
        Assert.Equal(symbol, ConditionOperators.GetReadableConditionOperator(conditionOperator));

    [Fact]
    public void A_players_third_turn_gives_three_mana_and_one_card()
    {
        var cardId = new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false);
        var card = battle.Player.CreateCardAndAddToDeck(cardId)!;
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
    public void One_copy_of_each_chosen_card_moves_to_the_starting_hand_if_the_deck_contains_the_card()
    {
        var standardCardId = new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false);
        var missingGoldCardId = new CardID(standardCardId.id, _isGold: true);
        var unknownCardId = new CardID(9999, _isGold: false);
        battle.Player.CreateCardAndAddToDeck(standardCardId);
        battle.Player.CreateCardAndAddToDeck(standardCardId);
        var action = new MoveSpecificCardsAction(
            (int)GameZonesEnum.Deck, (int)GameZonesEnum.Hand, GameActionTarget.CurrentPlayer,
            [standardCardId, missingGoldCardId, unknownCardId], _startingHand: true);
        action.Execute(battle.State);
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
        Assert.Single(battle.Player.Cards(GameZonesEnum.Deck));
    }

    [Fact]
    public void A_target_does_not_change_when_it_is_sent()
    {
        var sent = new TargetData { hasTarget = true, targetPhotonID = 4, cardInstance = 41 };
        var received = new TargetData();
        received.DeseralizeData(sent.SeralizeData());
        Assert.Equivalent(sent, received);
    }

    [Fact]
    public void Invalid_data_for_a_target_is_refused()
    {
        foreach (var invalidData in new object[] { "target", new object[] { true, 4, false },
            new object[] { 1, 4, false, 41 } })
            Assert.Throws<ArgumentException>(() => new TargetData().DeseralizeData(invalidData));
    }

    [Fact]
    public void The_same_seed_always_gives_the_same_random_numbers()
    {
        var random = new MatchRandom(seed: 2026);
        Assert.Equal([331, 213, 239, 600, 505, 747, 344, 664], Enumerable.Range(0, 8).Select(_ => random.Next(1000)));
    }
}
