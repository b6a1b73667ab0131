/*
 * Plays the Korvu collection screen with taps and key presses in a headless game and checks how
 * its filters take a trait and close. Both tests begin with OpenFilters, which goes from the main
 * menu to the screen and switches the filters on.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

public sealed class KorvuCollectionTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;

    public KorvuCollectionTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        input = new PlayerInput(game.World);
    }

    public void Dispose()
    {
        // The game goes first, since it still uses the server.
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_trait_chosen_from_the_list_becomes_a_filter()
    {
        var filters = OpenFilters();
        // The first tap opens the list of traits. It lies on top of the filters, so the second tap chooses from the
        // list.
        TapTraitButton(index: 0);
        TapTraitButton(index: 1);
        Assert.Single(filters.GetCurrentFilters());
    }

    [Fact]
    public void Escape_closes_the_filters_but_not_the_screen()
    {
        var filters = OpenFilters();
        input.Press(Key.Escape);
        input.WaitSeconds(0.5f);
        Assert.False(filters.Object.IsActive);
        // The same key press must not also leave the screen below the filters.
        Assert.True(FSM_Hub.FSM.IsInState("Kavomari"));
    }

    Kavomari_KorvuFilterManager OpenFilters()
    {
        game.WaitForMainMenu();
        FSM_Hub.FSM.ChangeState("Kavomari");
        input.WaitSeconds(1);
        game.World.Find<PNL_Kavomari>()!.UI_ToggleFiltersActive();
        input.WaitSeconds(0.5f);
        var filters = game.World.Find<Kavomari_KorvuFilterManager>()!;
        Assert.True(filters.Object.IsActive);
        return filters;
    }

    /// <summary>
    /// The index counts only the clickable buttons that carry a PF_TraitDisplay. They are searched
    /// for on each call, because an opened list changes which buttons can be tapped.
    /// </summary>
    void TapTraitButton(int index)
    {
        input.Tap(input.FindClickableButtons()
            .Where(static found => found.Button.Get<PF_TraitDisplay>() is not null).ElementAt(index).Position);
        input.WaitSeconds(0.5f);
    }
}
