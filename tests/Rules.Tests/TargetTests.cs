using static Korvu.EffectTarget;

namespace Korvu.Rules.Tests;

/// <summary>
/// The tested ability belongs to the fighter b. The player's fighters are a, b and c, and the opponent's are x and y.
/// </summary>
public class TargetTests
{
    const EffectTarget UnknownTarget = (EffectTarget)39;

    readonly Battle battle = new();
    readonly Dictionary<string, RuntimeCard> cards;

    public TargetTests() => cards = new()
    {
        ["a"] = battle.PlayFighter(battle.Player, 1, 1),
        ["b"] = battle.PlayFighter(battle.Player, 1, 1),
        ["c"] = battle.PlayFighter(battle.Player, 1, 1),
        ["x"] = battle.PlayFighter(battle.Opponent, 1, 1),
        ["y"] = battle.PlayFighter(battle.Opponent, 1, 1),
    };

    [Theory]
    [InlineData(Card_Enemy), InlineData(Card_Player), InlineData(Card_Any), InlineData(Card_Any_AdjacentOfTarget)]
    [InlineData(Card_Player_AdjacentOfTarget), InlineData(Card_Enemy_AdjacentOfTarget), InlineData(Hero_Any)]
    [InlineData(Any_Enemy), InlineData(Any_Player), InlineData(Anyone)]
    public void The_player_chooses_the_target_unless_the_ability_fires_on_death(EffectTarget kind)
    {
        Assert.True(Effect.IsTargetingRequired(new RuntimeAbility { target = kind }));
        Assert.False(Effect.IsTargetingRequired(new RuntimeAbility
        {
            target = kind, triggerType = TriggerTypes.OnDeath, trigger = new OnDeathTrigger(),
        }));
    }

    /// <summary>
    /// Each line contains all possible choices, and then the affected targets if the player chooses c, y or the
    /// opponent's hero. Hero_Any affects the owner of a chosen fighter.
    /// </summary>
    [Theory]
    [InlineData(Card_Enemy, "x y", "", "y", "")]
    [InlineData(Card_Player, "a b c", "c", "", "")]
    [InlineData(Card_Any, "a b c x y", "c", "y", "")]
    [InlineData(Card_Any_AdjacentOfTarget, "x y a b c", "b", "x", "")]
    [InlineData(Card_Player_AdjacentOfTarget, "a b c", "b", "", "")]
    [InlineData(Card_Enemy_AdjacentOfTarget, "x y", "", "x", "")]
    [InlineData(Hero_Any, "Opponent Player", "Player", "Opponent", "Opponent")]
    [InlineData(Any_Enemy, "Opponent x y", "", "y", "Opponent")]
    [InlineData(Any_Player, "Player a b c", "c", "", "Player")]
    [InlineData(Anyone, "Player Opponent a b c x y", "c", "y", "Opponent")]
    public void The_players_choice_determines_the_targets(
        EffectTarget kind, string choices, string targetsForC, string targetsForY, string targetsForHero)
    {
        Assert.Equal(choices, FindTargets(kind, chosenTarget: null, listsChoices: true));
        Assert.Equal("", FindTargets(kind, chosenTarget: null));
        Assert.Equal(targetsForC, FindTargets(kind, TargetData.Card(cards["c"])));
        Assert.Equal(targetsForY, FindTargets(kind, TargetData.Card(cards["y"])));
        Assert.Equal(targetsForHero, FindTargets(kind, TargetData.Hero(battle.Opponent)));
        var nonexistentTarget = new TargetData { hasTarget = true, targetPhotonID = 99, cardInstance = 5 };
        Assert.Equal("", FindTargets(kind, nonexistentTarget));
    }

    /// <summary>
    /// This test switches chance off, so random targets are the first possible ones. With Split, all are targets, and
    /// only the amounts are random.
    /// </summary>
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
    // Card_Everyone_Random puts the opponent's fighters first, unlike Card_Everyone_Random_Split.
    [InlineData(Card_Everyone_Random, "x")]
    [InlineData(Card_Everyone_Random_Split, "a b c x y")]
    [InlineData(Hero_Enemy, "Opponent")]
    [InlineData(Hero_Player, "Player")]
    [InlineData(Hero_Everyone, "Opponent Player")]
    // Hero_Random puts the player first, unlike Hero_Everyone.
    [InlineData(Hero_Random, "Player")]
    [InlineData(All_Enemy, "Opponent x y")]
    [InlineData(All_Player, "Player a b c")]
    [InlineData(All_Everyone, "Player Opponent a b c x y")]
    [InlineData(All_Enemy_Random, "Opponent")]
    [InlineData(All_Enemy_Random_Split, "Opponent x y")]
    [InlineData(All_Everyone_Random, "Player")]
    [InlineData(All_Everyone_Random_Split, "Player Opponent a b c x y")]
    [InlineData(All_Player_Random, "Player")]
    [InlineData(All_Player_Random_Split, "Player a b c")]
    // SameType leaves out the fighter that has the ability.
    [InlineData(Card_Player_SameType, "a c")]
    [InlineData(Card_Enemy_SameType, "x y")]
    [InlineData(Card_Self_AdjacentOfTarget, "a c")]
    [InlineData(UnknownTarget, "")]
    public void An_ability_without_a_choice_finds_its_targets_itself(EffectTarget kind, string expected) =>
        Assert.Equal(expected, FindTargets(kind, chosenTarget: null));

    [Fact]
    public void Every_possible_target_can_be_picked_at_random()
    {
        Assert.Equal(["Opponent", "Player", "a", "b", "c", "x", "y"], GetPossibleResults(All_Everyone_Random));
        Assert.Equal(["Opponent", "x", "y"], GetPossibleResults(All_Enemy_Random));
        Assert.Equal(["a b", "a c", "b a", "b c", "c a", "c b"], GetPossibleResults(Card_Player_Random_2));

        IEnumerable<string> GetPossibleResults(EffectTarget kind) =>
            Enumerable.Range(0, 200)
                .Select(_ => FindTargets(kind, chosenTarget: null, isRandom: true))
                .Distinct().Order(StringComparer.Ordinal);
    }

    [Fact]
    public void Listing_the_possible_targets_uses_no_random_numbers_of_the_match()
    {
        var randomState = battle.Solver.rng.State;
        foreach (var kind in Enum.GetValues<EffectTarget>()) FindTargets(kind, chosenTarget: null, listsChoices: true);
        Assert.Equal(randomState, battle.Solver.rng.State);
    }

    string FindTargets(EffectTarget kind, TargetData? chosenTarget, bool listsChoices = false, bool isRandom = false)
    {
        var found = new NormalChangeStats().AreTargetsAvailable(
            battle.State, battle.Player, cards["b"], new RuntimeAbility { target = kind }, chosenTarget,
            actualTargets: !listsChoices, nonRandom: !isRandom);
        return string.Join(' ', found.availablePlayers.Select(player => player == battle.Player ? "Player" : "Opponent")
            .Concat(found.availableCards.Select(card => cards.Single(pair => pair.Value == card).Key)));
    }
}
