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
    public void A_longer_stun_replaces_a_shorter_one(int oldDuration, int newDuration, int expectedDuration)
    {
        var card = battle.PlayFighter(battle.Player, 1, 1);
        card.AddKeyword((int)CardPassivesEnum.Stun, oldDuration, true, 0);
        card.AddKeyword((int)CardPassivesEnum.Stun, newDuration, true, 0);
        var stun = card.keywords.Single(keyword => keyword.passiveId == (int)CardPassivesEnum.Stun);
        Assert.Equal(expectedDuration, stun.duration);
    }

    [Fact]
    public void A_new_fighter_sleeps_until_the_end_of_the_turn_unless_it_is_eager()
    {
        var sleeper = battle.PlayFighter(battle.Player, 1, 1);
        var eager = battle.PlayFighter(battle.Player, 1, 1, Eager);
        Assert.True(sleeper.HasKeyword(Sleep));
        Assert.True(eager.HasKeyword(Eager) && !eager.HasKeyword(Sleep));

        battle.EndTurns(1);
        Assert.Empty(sleeper.keywords);
        Assert.Empty(eager.keywords);
    }

    [Fact]
    public void A_delayed_keyword_has_no_effect_yet_but_cannot_be_added_again()
    {
        var card = battle.PlayFighter(battle.Player, 1, 1);
        card.AddKeyword((int)Guardian, duration: 1, false, delay: 1);
        card.AddKeyword((int)Guardian, duration: 0, false, delay: 0);
        Assert.False(card.HasKeyword(Guardian));
        battle.EndTurns(1);
        Assert.True(card.HasKeyword(Guardian));
        battle.EndTurns(1);
        Assert.False(card.HasKeyword(Guardian));
    }

    [Theory]
    [InlineData(Alpha, 0)]
    [InlineData(Beta, 1)]
    public void The_aura_of_the_keyword_Alpha_ends_with_it_but_the_aura_of_Beta_stays(
        CardPassivesEnum keyword, int remainingAuraCount)
    {
        var card = battle.PlayFighter(battle.Player, 1, 1);
        card.AddKeyword((int)keyword, 1, false, 0);
        card.AddKeyword((int)keyword, 1, false, 0);
        Assert.Single(card.runtimeAbilities);
        battle.EndTurns(1);
        Assert.Equal(remainingAuraCount, card.runtimeAbilities.Count);
    }
}
