using static Korvu.Records.GameEnums.CardPassivesEnum;

namespace Korvu.Rules.Tests;

public class KeywordTests
{
    readonly Battle battle = new();

    [Theory]
    [InlineData(1, 2, 2)]
    [InlineData(2, 1, 2)]
    [InlineData(2, RuntimePassive.PERMANENT, RuntimePassive.PERMANENT)]
    [InlineData(RuntimePassive.PERMANENT, 5, RuntimePassive.PERMANENT)]
    public void The_longer_of_two_stuns_remains(int oldDuration, int newDuration, int expectedDuration)
    {
        var fighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        fighter.AddKeyword((int)CardPassivesEnum.Stun, oldDuration, manuelUpdate: true, delay: 0);
        fighter.AddKeyword((int)CardPassivesEnum.Stun, newDuration, manuelUpdate: true, delay: 0);
        var stun = fighter.keywords.Single(keyword => keyword.passiveId == (int)CardPassivesEnum.Stun);
        Assert.Equal(expectedDuration, stun.duration);
    }

    [Fact]
    public void A_new_fighter_sleeps_until_the_end_of_the_turn()
    {
        var fighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        Assert.True(fighter.HasKeyword(Sleep));
        battle.EndTurns(1);
        Assert.Empty(fighter.keywords);
    }

    [Fact]
    public void Eager_replaces_Sleep_in_the_first_turn_of_a_fighter()
    {
        var fighter = battle.PlayFighter(battle.Player, attack: 1, life: 1, Eager);
        Assert.True(fighter.HasKeyword(Eager) && !fighter.HasKeyword(Sleep));
        battle.EndTurns(1);
        Assert.Empty(fighter.keywords);
    }

    [Fact]
    public void A_keyword_is_not_added_if_the_same_keyword_will_start_later()
    {
        var fighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        fighter.AddKeyword((int)Guardian, duration: 1, manuelUpdate: false, delay: 1);
        fighter.AddKeyword((int)Guardian, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        Assert.False(fighter.HasKeyword(Guardian));
        battle.EndTurns(1);
        Assert.True(fighter.HasKeyword(Guardian));
        battle.EndTurns(1);
        Assert.False(fighter.HasKeyword(Guardian));
    }

    [Theory]
    [InlineData(Alpha, 0)]
    [InlineData(Beta, 1)]
    public void An_aura_ends_with_the_keyword_Alpha_but_outlasts_the_keyword_Beta(
        CardPassivesEnum keyword, int remainingAuraCount)
    {
        var fighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        fighter.AddKeyword((int)keyword, duration: 1, manuelUpdate: false, delay: 0);
        fighter.AddKeyword((int)keyword, duration: 1, manuelUpdate: false, delay: 0);
        Assert.Single(fighter.runtimeAbilities);
        battle.EndTurns(1);
        Assert.Equal(remainingAuraCount, fighter.runtimeAbilities.Count);
    }
}
