using Korvu.Game.Battle.Match;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Signs in the simulated player before any panel needs one.</summary>
[TestService, DependsOn(typeof(CardService), typeof(KorvuService), typeof(AbilityService), typeof(CardBackService))]
sealed class SimulatedPlayerService : IServiceStandard, IMatchAccount
{
    public Deck? CurrentPlayerDeck => CardService.instance.CurrentPlayerDeck;

    public void InitEssentials()
    {
        SimulatedPlayer.SignIn();
        SimulatedPlayer.AddCreatures();
    }

    public void InitFinal() { }
}
