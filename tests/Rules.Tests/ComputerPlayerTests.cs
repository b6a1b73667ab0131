/*
 * Checks what ComputerPlayer chooses to do in a turn and which plays it refuses. The tests set up
 * a Battle and then either ask about one card with Play, which returns null for a refusal, or take
 * the actions of a turn from ChooseActions. PlayTurnAndDescribeActions carries out every action
 * before it asks for the next one, so that later choices can take the changed battle into account.
 * Play and ChooseActions propose actions, and the battle changes when Execute is called.
 */
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class ComputerPlayerTests
{
    readonly Battle battle = new();
    readonly ComputerPlayer computer;

    /// <summary>
    /// The computer needs the battle, and a field initializer cannot read another instance field,
    /// so it is created here. The fixed seed makes its choices repeatable, and its Random is
    /// separate from the Solver's rng.
    /// </summary>
    public ComputerPlayerTests() => computer = new(battle.State, battle.Player, new Random(1));

    [Fact]
    public void The_computer_plays_fighters_then_spells_then_one_weapon_and_then_attacks()
    {
        var fighterReadyToAttack = PrepareTurnWithAllCardTypes();
        // The new fighter with Eager does not attack, because it can only attack fighters, and the opponent has none.
        Assert.Equal(
            ["Fighter", "Fighter", "Spell", "Weapon", "attack with Weapon",
                $"attack with {fighterReadyToAttack.instanceId}"], PlayTurnAndDescribeActions());
        // Five cards were in the hand and four were played, so the second weapon is left.
        Assert.Single(battle.Player.hand.cards);
    }

    [Fact]
    public void The_computer_does_not_use_the_random_numbers_of_the_match()
    {
        PrepareTurnWithAllCardTypes();
        // Read after the preparation, so that only the choices and the execution of the computer's
        // turn are measured.
        var randomState = battle.Solver.rng.State;
        PlayTurnAndDescribeActions();
        Assert.Equal(randomState, battle.Solver.rng.State);
    }

    /// <summary>
    /// Null stands for a fighter without a keyword. A fighter with Stealth cannot be attacked, so
    /// with two of them the opponent's Korvu is the only target left.
    /// </summary>
    [Theory]
    [InlineData(null, null, "any fighter")]
    [InlineData(null, Guardian, "second fighter")]
    [InlineData(Stealth, Guardian, "second fighter")]
    [InlineData(Stealth, Stealth, "Korvu")]
    public void The_computer_attacks_guardians_first_and_the_opponents_Korvu_only_if_no_fighter_can_be_attacked(
        CardPassivesEnum? firstFighterKeyword, CardPassivesEnum? secondFighterKeyword, string expectedTarget)
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 1, life: 9);
        // Two turn ends bring the turn back to the computer, whose fighter is then ready to
        // attack. The opposing fighters come into play afterwards.
        battle.EndTurns(2);
        var fighters = new[] { firstFighterKeyword, secondFighterKeyword }
            .Select(keyword => battle.PlayFighter(
                battle.Opponent, attack: 0, life: 9, keyword.HasValue ? [keyword.Value] : []))
            .ToArray();
        var attack = Assert.IsType<PlayerAction.Attack>(computer.ChooseActions().Single());
        Assert.Equal(attacker.instanceId, attack.Attacker);
        // An attack on the opponent's Korvu has null as its Fighter, which is what the last case
        // expects. The ids are cast to int? so that they can be compared with it.
        Assert.Contains(attack.Fighter, expectedTarget switch
        {
            "any fighter" => fighters.Select(fighter => (int?)fighter.instanceId),
            "second fighter" => [fighters[1].instanceId],
            _ => [null],
        });
    }

    /// <summary>
    /// The spell deals 3 damage. At 4 Life the computer's Korvu survives with 1, so the card is
    /// played; at 3 it would fall to 0. Anyone is still played at 3 Life, because the computer can
    /// aim it at the opponent.
    /// </summary>
    [Theory]
    [InlineData(EffectTarget.Hero_Player, 4, true)]
    [InlineData(EffectTarget.Hero_Player, 3, false)]
    [InlineData(EffectTarget.All_Everyone, 3, false)]
    [InlineData(EffectTarget.Anyone, 3, true)]
    [InlineData(EffectTarget.Any_Player, 3, false)]
    public void The_computer_plays_no_card_that_would_defeat_its_own_Korvu(
        EffectTarget targetKind, int korvuLife, bool isPlayed)
    {
        battle.Player.life.baseValue = korvuLife;
        var play = computer.Play(
            AddToHand(CardTypesEnum.Spell, attack: 0, life: 0, CreateDamageAbility(targetKind, damage: 3)));
        Assert.Equal(isPlayed, play is not null);
        if (targetKind == EffectTarget.Anyone)
            Assert.Equal(battle.Opponent.photonID, play!.Target!.targetPhotonID);
    }

    /// <summary>
    /// The opposing fighter strikes back for 3, so the Korvu attacks with 4 Life, which leaves it
    /// 1, but not with 3.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(3, false)]
    public void The_computers_Korvu_attacks_no_fighter_that_would_defeat_it_in_return(int korvuLife, bool attacks)
    {
        battle.PlayFighter(battle.Opponent, attack: 3, life: 9);
        // No turns have to pass here, because a weapon can attack in the turn in which it is
        // played.
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, attack: 1, life: 3));
        battle.Player.life.baseValue = korvuLife;
        // The computer does not attack the opponent's Korvu instead, because the opponent has a fighter.
        Assert.Equal(attacks, PlayTurnAndDescribeActions().Any());
    }

    [Fact]
    public void The_computer_plays_a_card_that_needs_a_target_only_if_a_target_exists()
    {
        var card = AddToHand(
            CardTypesEnum.Fighter, attack: 1, life: 1, CreateDamageAbility(EffectTarget.Card_Enemy, damage: 1));
        // Play leaves the card in the hand, so the same card can be tried again once a target
        // exists.
        Assert.Null(computer.Play(card));
        battle.PlayFighter(battle.Opponent, attack: 1, life: 1);
        Assert.NotNull(computer.Play(card));
    }

    [Fact]
    public void The_computer_does_not_play_a_card_that_has_left_its_hand()
    {
        var card = AddToHand(
            CardTypesEnum.Fighter, attack: 1, life: 1, CreateDamageAbility(EffectTarget.Card_Enemy, damage: 1));
        battle.PlayFighter(battle.Opponent, attack: 1, life: 1);
        // Proves that the card is playable, so the null after its removal can only come from its
        // absence from the hand.
        Assert.NotNull(computer.Play(card));
        battle.Player.hand.RemoveCard(card);
        Assert.Null(computer.Play(card));
    }

    /// <summary>
    /// The returned fighter is played before the two turn ends, so it can attack. The hand is
    /// filled with weapons first and fighters last, so the expected order of play cannot simply be
    /// the order of the hand.
    /// </summary>
    RuntimeCard PrepareTurnWithAllCardTypes()
    {
        var fighterReadyToAttack = battle.PlayFighter(battle.Player, attack: 2, life: 2);
        battle.EndTurns(2);
        AddToHand(CardTypesEnum.Weapon, attack: 1, life: 3);
        AddToHand(CardTypesEnum.Weapon, attack: 1, life: 3);
        AddToHand(CardTypesEnum.Spell, attack: 0, life: 0, CreateDamageAbility(EffectTarget.Hero_Enemy, damage: 1));
        AddToHand(CardTypesEnum.Fighter, attack: 1, life: 1);
        AddToHand(CardTypesEnum.Fighter, attack: 1, life: 1, Eager);
        return fighterReadyToAttack;
    }

    RuntimeCard AddToHand(CardTypesEnum type, int attack, int life, params object[] keywordsAndAbilities) =>
        battle.Player.CreateCardAndAddToHand(
            new(battle.DefineCard(type, attack, life, keywordsAndAbilities), _isGold: false))!;

    /// <summary>
    /// Damage is a negative change of Life: damage 3 becomes -3.
    /// </summary>
    static AbilityPlayfabData CreateDamageAbility(EffectTarget targetKind, int damage) =>
        Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, targetKind, (AbilityKeywords.Life, -damage));

    List<string> PlayTurnAndDescribeActions()
    {
        var actions = new List<string>();
        foreach (var action in computer.ChooseActions())
        {
            // Described before it is executed, because a played card is looked up in the hand,
            // which it then leaves. The weapon case has to stand before the general Attack case,
            // which would match it too.
            actions.Add(action switch
            {
                PlayerAction.PlayCard play => $"{battle.Player.hand.Find(play.Card)!.cardType}",
                PlayerAction.Attack attack
                    when battle.Player.weapons.Find(attack.Attacker) is not null => "attack with Weapon",
                PlayerAction.Attack attack => $"attack with {attack.Attacker}",
                _ => $"{action}",
            });
            action.Execute(battle.State);
            battle.RunDelayedActions();
        }
        return actions;
    }
}
