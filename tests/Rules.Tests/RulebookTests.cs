using static Korvu.Records.GameEnums.CardPassivesEnum;

namespace Korvu.Rules.Tests;

public class RulebookTests
{
    readonly Battle battle = new();

    /// <summary>What keeps one who is awake from an enemy fighter, and from the hero behind him.</summary>
    [Theory]
    [InlineData(null, null, null, null)]
    [InlineData(Guardian, null, null, Hindrance.GuardianFirst)]
    [InlineData(Stealth, null, Hindrance.Hidden, null)]
    [InlineData(null, Eager, null, Hindrance.EagerSpares)]
    [InlineData(null, Sleep, Hindrance.MustRest, Hindrance.MustRest)]
    public void Keywords_keep_attackers_away(CardPassivesEnum? defending, CardPassivesEnum? attacking, Hindrance? fromFighter, Hindrance? fromHero)
    {
        var defender = battle.Put(battle.Them, 1, 9, defending is { } held ? [held] : []);
        var attacker = battle.Put(battle.Us, 1, 9, attacking is { } own ? [own] : []);
        if (attacking is null)
            battle.EndTurns(2);
        Assert.Equal((fromFighter, fromHero), (Rulebook.WhyNotStrike(battle.State, attacker, defender), Rulebook.WhyNotStrike(battle.State, attacker, null)));
    }

    [Fact]
    public void Who_is_speedy_strikes_twice_a_turn()
    {
        var attacker = battle.Put(battle.Us, 1, 9, Speedy);
        battle.EndTurns(2);
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(Rulebook.WhyNotStrike(attacker));
            battle.Solver.FightPlayer(battle.Us.photonID, attacker.instanceId);
        }
        Assert.Equal(Hindrance.MustRest, Rulebook.WhyNotStrike(attacker));
        battle.Solver.OnTurnStarted(battle.Us.photonID);
        Assert.Null(Rulebook.WhyNotStrike(attacker));
    }
}
