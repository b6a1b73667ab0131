using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

/// <summary>The computer controls <see cref="Battle.Player"/>.</summary>
public class ComputerPlayerTests
{
    readonly Battle battle = new();
    readonly ComputerPlayer computer;

    public ComputerPlayerTests() => computer = new(battle.State, battle.Player, new Random(1));

    [Fact]
    public void The_computer_plays_fighters_then_spells_then_one_weapon_and_then_attacks()
    {
        var awakeFighter = battle.PlayFighter(battle.Player, 2, 2);
        battle.EndTurns(2);
        AddToHand(CardTypesEnum.Weapon, 1, 3);
        AddToHand(CardTypesEnum.Weapon, 1, 3);
        AddToHand(CardTypesEnum.Spell, 0, 0, CreateDamageAbility(EffectTarget.Hero_Enemy, 1));
        AddToHand(CardTypesEnum.Fighter, 1, 1);
        AddToHand(CardTypesEnum.Fighter, 1, 1, Eager);
        var randomState = battle.Solver.rng.State;

        Assert.Equal(
            ["Fighter", "Fighter", "Spell", "Weapon", "attack with Weapon",
                $"attack with {awakeFighter.instanceId}"], PlayTurn());
        // The computer must not use the random numbers of the match for its decisions.
        Assert.Equal(randomState, battle.Solver.rng.State);
        Assert.Single(battle.Player.hand.cards);
    }

    /// <summary>The opponent has two fighters, each with the given keyword or with none.</summary>
    [Theory]
    [InlineData(null, null, "any")]
    [InlineData(null, Guardian, "second")]
    [InlineData(Stealth, Guardian, "second")]
    [InlineData(Stealth, Stealth, "hero")]
    public void The_computer_attacks_guardians_first_and_the_hero_only_if_no_fighter_can_be_attacked(
        CardPassivesEnum? firstKeyword, CardPassivesEnum? secondKeyword, string expectedTarget)
    {
        var attacker = battle.PlayFighter(battle.Player, 1, 9);
        battle.EndTurns(2);
        var fighters = new[] { firstKeyword, secondKeyword }
            .Select(keyword => battle.PlayFighter(battle.Opponent, 0, 9, keyword.HasValue ? [keyword.Value] : []))
            .ToArray();
        var attack = Assert.IsType<MatchAction.Attack>(computer.PlayTurn().Single());
        Assert.Equal(attacker.instanceId, attack.Attacker);
        Assert.Contains(attack.Fighter, expectedTarget switch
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
    public void The_computer_plays_no_card_that_would_defeat_its_own_hero(
        EffectTarget targetKind, int life, bool isPlayed)
    {
        battle.Player.life.baseValue = life;
        var play = computer.Play(AddToHand(CardTypesEnum.Spell, 0, 0, CreateDamageAbility(targetKind, 3)));
        Assert.Equal(isPlayed, play is not null);
        Assert.True(targetKind != EffectTarget.Anyone || play!.Target!.targetPhotonID == battle.Opponent.photonID);
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(3, false)]
    public void The_computers_hero_attacks_no_fighter_whose_damage_would_defeat_him(int life, bool attacks)
    {
        battle.PlayFighter(battle.Opponent, 3, 9);
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, 1, 3));
        battle.Player.life.baseValue = life;
        Assert.Equal(attacks, PlayTurn().Any());
    }

    [Fact]
    public void The_computer_does_not_play_cards_without_a_target_or_cards_that_left_its_hand()
    {
        var card = AddToHand(CardTypesEnum.Fighter, 1, 1, CreateDamageAbility(EffectTarget.Card_Enemy, 1));
        Assert.Null(computer.Play(card));
        battle.PlayFighter(battle.Opponent, 1, 1);
        Assert.NotNull(computer.Play(card));
        battle.Player.hand.RemoveCard(card);
        Assert.Null(computer.Play(card));
    }

    RuntimeCard AddToHand(CardTypesEnum type, int attack, int life, params object[] keywordsAndAbilities) =>
        battle.Player.CreateCardAndAddToHand(
            new(battle.DefineCard(type, attack, life, keywordsAndAbilities), false))!;

    static AbilityPlayfabData CreateDamageAbility(EffectTarget targetKind, int damage) =>
        Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, targetKind, (AbilityKeywords.Life, -damage));

    /// <summary>Plays the computer's turn and describes each action.</summary>
    List<string> PlayTurn()
    {
        var actions = new List<string>();
        foreach (var action in computer.PlayTurn())
        {
            actions.Add(action switch
            {
                MatchAction.PlayCard play => $"{battle.Player.hand.Find(play.Card)!.cardType}",
                MatchAction.Attack attack
                    when battle.Player.weapons.Find(attack.Attacker) is not null => "attack with Weapon",
                MatchAction.Attack attack => $"attack with {attack.Attacker}",
                _ => $"{action}",
            });
            action.Execute(battle.State);
            battle.RunDelayedActions();
        }
        return actions;
    }
}
