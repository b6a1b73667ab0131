using static Korvu.EffectTarget;

namespace Korvu.Rules.Tests;

/// <summary>We have the fighters a, b and c, and the enemy has x and y. The ability belongs to b.</summary>
public class TargetTests
{
    readonly Battle battle = new();
    readonly Dictionary<string, RuntimeCard> cards;

    public TargetTests() => cards = new()
    {
        ["a"] = battle.Put(battle.Us, 1, 1), ["b"] = battle.Put(battle.Us, 1, 1), ["c"] = battle.Put(battle.Us, 1, 1),
        ["x"] = battle.Put(battle.Them, 1, 1), ["y"] = battle.Put(battle.Them, 1, 1),
    };

    /// <summary>
    /// The targets from which a player can choose, and those whom he reaches if he chooses c, y or the enemy hero.
    /// </summary>
    [Theory]
    [InlineData(Card_Enemy, "x y", "", "y", "")]
    [InlineData(Card_Player, "a b c", "c", "", "")]
    [InlineData(Card_Any, "a b c x y", "c", "y", "")]
    [InlineData(Card_Any_AdjacentOfTarget, "x y a b c", "b", "x", "")]
    [InlineData(Card_Player_AdjacentOfTarget, "a b c", "b", "", "")]
    [InlineData(Card_Enemy_AdjacentOfTarget, "x y", "", "x", "")]
    [InlineData(Hero_Any, "Them Us", "Us", "Them", "Them")]
    [InlineData(Any_Enemy, "Them x y", "", "y", "Them")]
    [InlineData(Any_Player, "Us a b c", "c", "", "Us")]
    [InlineData(Anyone, "Us Them a b c x y", "c", "y", "Them")]
    public void Chosen_kinds(EffectTarget kind, string candidates, string ownCard, string enemyCard, string enemyHero)
    {
        Assert.True(Effect.IsTargetingRequired(new RuntimeAbility { target = kind }));
        Assert.False(Effect.IsTargetingRequired(new RuntimeAbility
        {
            target = kind, triggerType = TriggerTypes.OnDeath, trigger = new OnDeathTrigger(),
        }));
        Assert.Equal(candidates, Find(kind, null, actual: false));
        Assert.Equal("", Find(kind, null));
        Assert.Equal(ownCard, Find(kind, TargetData.Card(cards["c"])));
        Assert.Equal(enemyCard, Find(kind, TargetData.Card(cards["y"])));
        Assert.Equal(enemyHero, Find(kind, TargetData.Hero(battle.Them)));
        Assert.Equal("", Find(kind, new TargetData { hasTarget = true, targetPhotonID = 99, cardInstance = 5 }));
    }

    /// <summary>The targets of kinds without a choice. Random kinds take the first target here.</summary>
    [Theory]
    [InlineData(Card_Self, "b")]
    [InlineData(Card_Enemy_All, "x y")]
    [InlineData(Card_Player_All, "a b c")]
    [InlineData(Card_Everyone, "a b c x y")]
    [InlineData(Card_Player_Random, "a")]
    [InlineData(Card_Player_Random_2, "a b")]
    [InlineData(Card_Player_Random_Split, "a b c")]
    [InlineData(Card_Enemy_Random, "x")]
    [InlineData(Card_Enemy_Random_2, "x y")]
    [InlineData(Card_Enemy_Random_Split, "x y")]
    [InlineData(Card_Everyone_Random, "x")]
    [InlineData(Card_Everyone_Random_Split, "a b c x y")]
    [InlineData(Hero_Enemy, "Them")]
    [InlineData(Hero_Player, "Us")]
    [InlineData(Hero_Everyone, "Them Us")]
    [InlineData(Hero_Random, "Us")]
    [InlineData(All_Enemy, "Them x y")]
    [InlineData(All_Player, "Us a b c")]
    [InlineData(All_Everyone, "Us Them a b c x y")]
    [InlineData(All_Enemy_Random, "Them")]
    [InlineData(All_Enemy_Random_Split, "Them x y")]
    [InlineData(All_Everyone_Random, "Us")]
    [InlineData(All_Everyone_Random_Split, "Us Them a b c x y")]
    [InlineData(All_Player_Random, "Us")]
    [InlineData(All_Player_Random_Split, "Us a b c")]
    [InlineData(Card_Player_SameType, "a c")]
    [InlineData(Card_Enemy_SameType, "x y")]
    [InlineData(Card_Self_AdjacentOfTarget, "a c")]
    [InlineData((EffectTarget)39, "")]
    public void Fixed_kinds(EffectTarget kind, string expected) => Assert.Equal(expected, Find(kind, null));

    [Fact]
    public void Random_kinds_can_reach_every_possible_target()
    {
        Assert.Equal(["Them", "Us", "a", "b", "c", "x", "y"], Reached(All_Everyone_Random));
        Assert.Equal(["Them", "x", "y"], Reached(All_Enemy_Random));
        Assert.Equal(["a b", "a c", "b a", "b c", "c a", "c b"], Reached(Card_Player_Random_2));

        IEnumerable<string> Reached(EffectTarget kind) =>
            Enumerable.Range(0, 200)
                .Select(_ => Find(kind, null, nonRandom: false)).Distinct().Order(StringComparer.Ordinal);
    }

    [Fact]
    public void Searching_for_targets_uses_no_random_numbers_of_the_match()
    {
        var before = battle.Solver.rng.State;
        foreach (var kind in Enum.GetValues<EffectTarget>()) Find(kind, null, actual: false);
        Assert.Equal(before, battle.Solver.rng.State);
    }

    string Find(EffectTarget kind, TargetData? chosen, bool actual = true, bool nonRandom = true)
    {
        var found = new NormalChangeStats().AreTargetsAvailable(
            battle.State, battle.Us, cards["b"], new RuntimeAbility { target = kind }, chosen, actual, nonRandom);
        return string.Join(' ', found.availablePlayers.Select(player => player == battle.Us ? "Us" : "Them")
            .Concat(found.availableCards.Select(card => cards.Single(pair => pair.Value == card).Key)));
    }
}
