using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

/// <summary>The computer plays for us.</summary>
public class ComputerPlayerTests
{
    readonly Battle battle = new();
    readonly ComputerPlayer computer;

    public ComputerPlayerTests() => computer = new(battle.State, battle.Us, new Random(1));

    [Fact]
    public void It_plays_fighters_then_spells_then_one_weapon_and_then_attacks()
    {
        var rested = battle.Put(battle.Us, 2, 2);
        battle.EndTurns(2);
        Deal(CardTypesEnum.Weapon, 1, 3);
        Deal(CardTypesEnum.Weapon, 1, 3);
        Deal(CardTypesEnum.Spell, 0, 0, Hurt(EffectTarget.Hero_Enemy, 1));
        Deal(CardTypesEnum.Fighter, 1, 1);
        Deal(CardTypesEnum.Fighter, 1, 1, Eager);
        var numbers = battle.Solver.rng.State;

        Assert.Equal(
            ["Fighter", "Fighter", "Spell", "Weapon", "strike with Weapon",
                $"strike with {rested.instanceId}"], PlayTurn());
        Assert.Equal(numbers, battle.Solver.rng.State);
        Assert.Single(battle.Us.hand.cards);
    }

    /// <summary>There are two enemies with these keywords.</summary>
    [Theory]
    [InlineData(null, null, "any")]
    [InlineData(null, Guardian, "second")]
    [InlineData(Stealth, Guardian, "second")]
    [InlineData(Stealth, Stealth, "hero")]
    public void It_attacks_guardians_first_and_the_hero_only_if_no_fighter_can_be_attacked(
        CardPassivesEnum? first, CardPassivesEnum? second, string expected)
    {
        var attacker = battle.Put(battle.Us, 1, 9);
        battle.EndTurns(2);
        var fighters = new[] { first, second }
            .Select(held => battle.Put(battle.Them, 0, 9, held is { } keyword ? [keyword] : [])).ToArray();
        var struck = Assert.IsType<MatchAction.Attack>(computer.PlayTurn().Single());
        Assert.Equal(attacker.instanceId, struck.Attacker);
        Assert.Contains(struck.Fighter, expected switch
        {
            "any" => fighters.Select(fighter => (int?)fighter.instanceId),
            "second" => [fighters[1].instanceId],
            _ => [null],
        });
    }

    [Theory]
    [InlineData(EffectTarget.Hero_Player, 4, true)]
    [InlineData(EffectTarget.Hero_Player, 3, false)]
    [InlineData(EffectTarget.All_Everyone, 3, false)]
    [InlineData(EffectTarget.Anyone, 3, true)]
    [InlineData(EffectTarget.Any_Player, 3, false)]
    public void It_plays_nothing_that_would_knock_out_its_own_hero(EffectTarget kind, int life, bool isPlayed)
    {
        battle.Us.life.baseValue = life;
        var play = computer.Play(Deal(CardTypesEnum.Spell, 0, 0, Hurt(kind, 3)));
        Assert.Equal(isPlayed, play is not null);
        Assert.True(kind != EffectTarget.Anyone || play!.Target!.targetPhotonID == battle.Them.photonID);
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(3, false)]
    public void Its_hero_attacks_no_fighter_that_would_defeat_it_in_return(int life, bool strikes)
    {
        battle.Put(battle.Them, 3, 9);
        battle.Play(battle.Us, battle.Define(CardTypesEnum.Weapon, 1, 3));
        battle.Us.life.baseValue = life;
        Assert.Equal(strikes, PlayTurn().Any());
    }

    [Fact]
    public void It_does_not_play_cards_without_a_target_or_cards_that_left_its_hand()
    {
        var card = Deal(CardTypesEnum.Fighter, 1, 1, Hurt(EffectTarget.Card_Enemy, 1));
        Assert.Null(computer.Play(card));
        battle.Put(battle.Them, 1, 1);
        Assert.NotNull(computer.Play(card));
        battle.Us.hand.RemoveCard(card);
        Assert.Null(computer.Play(card));
    }

    RuntimeCard Deal(CardTypesEnum type, int attack, int life, params object[] details) =>
        battle.Us.CreateCardAndAddToHand(new(battle.Define(type, attack, life, details), false))!;

    static AbilityPlayfabData Hurt(EffectTarget kind, int damage) =>
        Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, kind, (AbilityKeywords.Life, -damage));

    List<string> PlayTurn()
    {
        var done = new List<string>();
        foreach (var action in computer.PlayTurn())
        {
            done.Add(action switch
            {
                MatchAction.PlayCard play => $"{battle.Us.hand.Find(play.Card)!.cardType}",
                MatchAction.Attack strike
                    when battle.Us.weapons.Find(strike.Attacker) is not null => "strike with Weapon",
                MatchAction.Attack strike => $"strike with {strike.Attacker}",
                _ => $"{action}",
            });
            action.Execute(battle.State);
            battle.Settle();
        }
        return done;
    }
}
