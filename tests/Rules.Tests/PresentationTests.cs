using System.Numerics;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

/// <summary>A player's device shows visual effects and counts actions for quests. The referee does neither.</summary>
public class PresentationTests
{
    [Theory]
    [InlineData("Flames", "", "Flames")]
    [InlineData("Flames", "Smoke", "Flames Smoke")]
    [InlineData("", "", "")]
    public void Only_players_see_the_visual_effects_of_spells(
        string effectOnOpponentsHalf, string effectOnOwnHalf, string effectsSeenByPlayer)
    {
        foreach (var isReferee in new[] { false, true })
        {
            var battle = new Battle(isReferee);
            var spellId = battle.DefineCard(
                CardTypesEnum.Spell, attack: 0, life: 0,
                Ability(TriggerTypes.OnPlay, AbilityEffect.Disarm, EffectTarget.Hero_Enemy),
                new CardVisualEffects { ahead = effectOnOpponentsHalf, behind = effectOnOwnHalf });
            battle.Play(battle.Player, spellId);
            Assert.Equal(isReferee ? "" : effectsSeenByPlayer, string.Join(' ', battle.Effects));
        }
    }

    [Fact]
    public void A_fighter_shows_that_it_gained_attack_and_lost_life()
    {
        var battle = new Battle(isReferee: false);
        var card = battle.PlayFighter(battle.Player, attack: 1, life: 5);
        var view = new FighterView(card);
        battle.Player.BoardCards.Add(view);
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Card_Player, TargetData.Card(card),
            (AbilityKeywords.Attack, 1), (AbilityKeywords.Life, -1));
        // The battle shows the gained attack ("Buff"), and the fighter's own view shows the lost life ("Frenzy").
        Assert.Equal(["FX_Card_Trigger_Buff"], battle.Effects);
        Assert.Equal(["FX_Card_Trigger_Frenzy"], view.Effects);
    }

    [Theory]
    // The test plays a fighter, lets it die, and then plays a spell, which also counts as a battlecry.
    [InlineData(false, new[] { QuestTrackedStat.TriggerBattlecryXTimes, QuestTrackedStat.TriggerDeathrattleXTimes,
        QuestTrackedStat.TriggerBattlecryXTimes })]
    [InlineData(true, new QuestTrackedStat[0])]
    public void Only_the_local_players_abilities_count_for_quests(bool isReferee, QuestTrackedStat[] expectedStats)
    {
        var battle = new Battle(isReferee);
        foreach (var player in new[] { battle.Player, battle.Opponent })
        {
            var card = battle.Play(player, battle.DefineFighter(attack: 1, life: 1,
                Ability(TriggerTypes.OnPlay, AbilityEffect.Disarm, EffectTarget.Hero_Enemy),
                Ability(TriggerTypes.OnDeath, AbilityEffect.Disarm, EffectTarget.Hero_Enemy)));
            card.life.baseValue = 0;
            battle.RunDelayedActions();
            battle.PlaySpell(player, AbilityEffect.Disarm, EffectTarget.Hero_Enemy);
        }
        Assert.Equal(expectedStats, battle.Quests.Where(stat => stat != QuestTrackedStat.FightersKilled));
    }

    class FighterView(RuntimeCard card) : IBoardCreature
    {
        public readonly List<string> Effects = [];

        public RuntimeCard? card { get; } = card;

        public Vector3 position => Vector3.One;

        public Quaternion rotation => Quaternion.Identity;

        public void PlayFX(string name) => Effects.Add(name);
    }
}
