using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>Tests the house in which the player's creatures live.</summary>
public sealed class CollectionTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly Hands hands;

    public CollectionTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        hands = new Hands(game.World);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_trait_is_chosen_from_a_list_and_Escape_puts_only_the_filters_away()
    {
        game.EnterMenu();
        FSM_Hub.FSM.ChangeState("Kavomari");
        hands.Rest(1);
        game.World.Find<PNL_Kavomari>()!.UI_ToggleFiltersActive();
        hands.Rest(0.5f);
        var filters = game.World.Find<Kavomari_KorvuFilterManager>()!;
        // The first label opens the list. Its first row stands for any trait.
        TapSlip(0);
        TapSlip(1);
        Assert.Single(filters.GetCurrentFilters());

        hands.Press(Key.Escape);
        hands.Rest(0.5f);
        Assert.False(filters.Object.IsActive);
        Assert.True(FSM_Hub.FSM.IsInState("Kavomari"));
    }

    void TapSlip(int index)
    {
        hands.Tap(hands.FindButtons()
            .Where(static found => found.Button.Get<PF_TraitDisplay>() is not null).ElementAt(index).At);
        hands.Rest(0.5f);
    }
}
