/*
 * Keeps the deck box, chests, Korvu picture and name plate in step with the selected deck.
 * PNL_MainMenu calls AddParts while it builds the menu, assigns menuDeck and chests, and later
 * calls Initialize, which creates the RTManager that the other methods use. OnTurnOn takes the
 * current deck from CardService, and OnDeckSelected gets a new one from the selection popup; both
 * pass it to SetupSelectedDeck.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The middle of the main menu, with the selected deck, its Korvu and its chests.</summary>
public sealed class UI_MainMenu_MiddleManager : Component
{
    RawImage korvuPicture = null!;
    UILocLabelTextMesh korvuName = null!;
    UI_MainMenu_RTManager RTManager = null!;
    Deck? currentDeck;

    internal event Action? DeckSelected;

    internal DeckBox menuDeck { get; set; } = null!;

    internal ChestOpeningManager chests { get; set; } = null!;

    internal RectTransform KorvuArea => korvuPicture.Area;

    internal void AddParts()
    {
        korvuPicture = Object.AddArea("Creature").Object.Add<RawImage>();
        korvuPicture.Area.Place(new(0.5f), default, new(1280, 1080), new(0.5f));
        korvuPicture.Object.Add<PettingArea>(pettingArea => pettingArea.Menu = this);
        var namePlate = Object.AddWoodBoard(Palette.Oak);
        namePlate.Area.Place(new(0.5f, 0), new(0, 168), new(330, 80), new(0.5f, 0));
        korvuName = namePlate.Object.AddText("", TextStyle.Title with { Size = 48 });
        korvuName.Area.Fill(24, 4, 24, 4);
    }

    public void Initialize()
    {
        RTManager = UI_MainMenu_RTManager.Template.Instantiate<UI_MainMenu_RTManager>();
        RTManager.Object.KeepAcrossScenes();
        RTManager.korvuPatController.SetKorvuAnimController();
        korvuPicture.Texture = RTManager.Picture;
    }

    public void OnTurnOn()
    {
        // The deck is read anew each time, since it may have changed on another screen.
        SetupSelectedDeck(CardService.instance.CurrentPlayerDeck);
        ShowKorvuName();
        RTManager.Object.SetActive(true);
    }

    public void OnTurnOff() => RTManager.Object.SetActive(false);

    public void SetupSelectedDeck(Deck? deck)
    {
        // Must be set before RefreshChests, which reads the Korvu's id from it.
        currentDeck = deck;
        menuDeck.Show(deck);
        RTManager.SetupSelectedDeck(deck);
        RefreshChests();
    }

    public void OnDeckSelectionButtonPressed()
    {
        // With no valid deck there is nothing to pick, so the player is offered the deck screen
        // instead.
        if (CardService.instance.ValidPlayerDecks.Count > 0)
            Service.Get<UIPanelService>().GetPanel<PNL_DeckSelectionPopup>().Show(OnDeckSelected);
        else
            OfferDeckCreation();
    }

    public void OfferDeckCreation() => Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
        .Show(LocIDs.DeckBuilding_NoValidDecks, LocIDs.DeckBuilding_NoValidDecksBody,
            static () => FSM_Hub.FSM.ChangeState("DeckSelection")).Forget();

    public void OnDeckSelected(Deck deck, int korvuId)
    {
        // CardService must hold the new deck before DeckSelected is raised, because
        // PlayerSign.Refresh reads the deck from there.
        CardService.instance.SetPlayerDeck(deck);
        SetupSelectedDeck(deck);
        DeckSelected?.Invoke();
        ShowKorvuName();
    }

    /// <summary>
    /// Without a deck the chests are refreshed for id 0.
    /// </summary>
    public void RefreshChests() => chests.RefreshChests(currentDeck?.kavomariID ?? 0);

    public void LetKorvuGreet() => RTManager.LetKorvuGreet();

    public void UI_OnKavomariPat() => RTManager.korvuPatController.PatKavomari();

    public void UI_OnKavomariPatEnded() => RTManager.korvuPatController.StopPatKavomari();

    void ShowKorvuName()
    {
        // No deck and a Korvu missing from the inventory both lead to the text for None.
        if (currentDeck is not null
            && KorvuService.instance.GetSimpleKorvuItemFromInventory(currentDeck.kavomariID) is { } korvu)
            korvuName.SetTextDirectly(korvu.name);
        else
            korvuName.Set(LocIDs.None);
    }

    /// <summary>
    /// Starts the patting when the picture is pressed and ends it on release.
    /// </summary>
    sealed class PettingArea : Component, IPointerTarget
    {
        public UI_MainMenu_MiddleManager Menu { get; set; } = null!;

        public void OnPointerPress(in PointerEvent at) => Menu.UI_OnKavomariPat();

        public void OnPointerRelease(in PointerEvent at) => Menu.UI_OnKavomariPatEnded();
    }
}
