using Korvu.Game.Battle.Match;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Signs in a simulated player, so that exhibits have data to show.</summary>
[TestService, DependsOn(typeof(CardService), typeof(KorvuService), typeof(AbilityService), typeof(CardBackService))]
sealed class SimulatedPlayerService : IServiceStandard, IPlayerDataForMatch
{
    public Deck? CurrentPlayerDeck => CardService.instance.CurrentPlayerDeck;

    public void InitEssentials()
    {
        SimulatedPlayer.SignIn();
        SimulatedPlayer.AddKorvuAndDecks();
    }

    public void InitFinal() { }
}
