using Korvu.Game.Collection;
using Quorvell.GameFramework;

namespace Korvu.Game.Backend;

/// <summary>Signs in a player of the shipped content, so that there are cards without a server.</summary>
[DependsOn(typeof(CardService))]
public sealed class ContentSignIn : IServiceStandard
{
    public void InitEssentials() { }

    public void InitFinal() => ServerService.SignIn(User.FromContent());
}
