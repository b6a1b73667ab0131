/*
 * Opens the creature screen in a game without a window, picks a trait in its filters and leaves
 * the filters with Escape. Input goes through PlayerInput, and after each step the game runs on
 * for a moment so that the screen can respond before the next one.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>Tests the screen with the player's creatures.</summary>
public sealed class CollectionTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;

    public CollectionTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        input = new PlayerInput(game.World);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_trait_is_chosen_from_a_list_and_Escape_closes_only_the_filters()
    {
        game.EnterMenu();
        FSM_Hub.FSM.ChangeState("Kavomari");
        input.Wait(1);
        game.World.Find<PNL_Kavomari>()!.UI_ToggleFiltersActive();
        input.Wait(0.5f);
        var filters = game.World.Find<Kavomari_KorvuFilterManager>()!;
        // Opens the list of traits and taps its second row. The first row stands for any trait.
        TapTrait(0);
        TapTrait(1);
        Assert.Single(filters.GetCurrentFilters());

        input.Press(Key.Escape);
        input.Wait(0.5f);
        Assert.False(filters.Object.IsActive);
        // Escape must be used up by the filters. If it also reached the screen behind them, the
        // hub would have left this state.
        Assert.True(FSM_Hub.FSM.IsInState("Kavomari"));
    }

    /// <summary>
    /// The index counts the trait buttons that can be found at this moment. They are looked up
    /// again for each tap, because opening the list adds its rows to them.
    /// </summary>
    void TapTrait(int index)
    {
        input.Tap(input.FindButtons()
            .Where(static found => found.Button.Get<PF_TraitDisplay>() is not null).ElementAt(index).At);
        input.Wait(0.5f);
    }
}
