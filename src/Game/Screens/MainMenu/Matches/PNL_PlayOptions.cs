/*
 * Shows three game modes and the player's valid decks, and opens the matchmaking popup. The mode
 * and deck items send their clicks back to this panel through SelectOrDeselectMode and SelectDeck,
 * and the panel then updates their highlights. OnTurnOn starts with no mode, loads the default
 * deck and lists the decks, while Update keeps the online player text current.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Lets the player choose a game mode and a deck. Currently unused.</summary>
public sealed class PNL_PlayOptions : UIPanel
{
    readonly List<PlayOptions_GameModeItem> modeItems = [];
    /// <summary>
    /// The list cells read this by index, so ListDecks replaces it together with the cell count.
    /// </summary>
    List<Deck> decks = [];
    CellLayout deckList = null!;
    SceneObject deckGroup = null!, noDecksLabel = null!;
    UILocLabelTextMesh onlinePlayersText = null!;
    /// <summary>
    /// Uninitialised stands for "no mode chosen" and keeps the deck group hidden.
    /// </summary>
    GameModeType selectedMode = GameModeType.Uninitialised;

    public Color pvpAvailable { get; init; } = Color.Parse("#9CF06A");

    public Color pvpNotAvailable { get; init; } = Color.Parse("#FFB0A0");

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PlayOptions>(Hub_UIPanelIds.PlayOptions, static panel =>
        {
            var backButton = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.UI_Back);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            panel.onlinePlayersText = panel.Object.AddText("", TextStyle.Caption);
            panel.onlinePlayersText.Area.Place(new(0.5f, 1), new(0, -24), new(700, 60), new(0.5f, 1));
            var modeRow = panel.Object.AddArea("Modes");
            modeRow.Place(new(0.5f, 1), new(0, -130), new(1100, 110), new(0.5f, 1));
            modeRow.Object.Add<StackLayout>(
                static stack => (stack.IsRow, stack.ChildrenHaveEqualLength, stack.Spacing) =
                    (true, true, new(Theme.Gap)));
            modeRow.Object.Add<FontSizeGroup>();
            foreach (var (mode, name) in (ReadOnlySpan<(GameModeType, LocID)>)
                [(GameModeType.Practice, LocIDs.Battle_GameMode_Practice),
                    (GameModeType.Unranked, LocIDs.Battle_GameMode_Unranked),
                    (GameModeType.Ranked, LocIDs.Battle_GameMode_Ranked)])
            {
                var button = modeRow.Object.AddButton(name, Tone.Plum);
                // Each turn of the loop has its own button and mode, so each item keeps the pair
                // it was created with.
                panel.modeItems.Add(button.Object.Add<PlayOptions_GameModeItem>(item =>
                {
                    (item.pnl_Manager, item.highlightItem, item.mode) = (panel, button, mode);
                    button.OnClick += item.Select;
                }));
            }

            var deckArea = panel.Object.AddArea("Decks");
            deckArea.Place(new(0.5f), new(0, -60), new(1300, 620), new(0.5f));
            panel.deckGroup = deckArea.Object;
            // The callback reads the decks field when it runs, so it finds the list that ListDecks
            // assigned last.
            panel.deckList = deckArea.Object.AddList(new(0, 110), PlayOptions_DeckCardItem.AddTo,
                (item, index) => item.Show(panel, panel.decks[index]), padding: 40);
            panel.noDecksLabel = deckArea.Object.AddLabel(LocIDs.DeckBuilding_NoValidDecks, TextStyle.Title).Object;
            var decksButton = panel.Object.AddButton(LocIDs.DeckBuilding_Title, Tone.Blue, panel.UI_DeckBuilding);
            decksButton.Area.Place(Vector2.Zero, new(60, 50), new(480, Theme.ButtonHeight));
            panel.Object.AddMainButton(LocIDs.Battle_Play, "fist", panel.UI_FindMatch)
                .Area.Place(new(1, 0), new(-60, 50), new(540, 198));
        }) with
        { NeedsSignIn = true };

    /// <summary>
    /// A second click on the chosen mode clears it: Ranked after Ranked gives Uninitialised,
    /// Unranked after Ranked gives Unranked.
    /// </summary>
    public void SelectOrDeselectMode(GameModeType mode) =>
        ShowMode(selectedMode == mode ? GameModeType.Uninitialised : mode);

    public void SelectDeck(Deck deck)
    {
        CardService.instance.SetPlayerDeck(deck);
        // Filling the cells again moves the highlight, since each cell compares its deck's id with
        // the current one only when it is shown.
        ListDecks();
        EventManager.Fire(this, new Au_DeckSelection());
    }

    public void UI_Back()
    {
        EventManager.Fire(this, new Au_Out());
        FSM_Hub.FSM.ChangeState("MainMenu");
    }

    public void UI_DeckBuilding()
    {
        EventManager.Fire(this, new Au_ShowDeckBuilder());
        FSM_Hub.FSM.ChangeState("DeckSelection");
    }

    public void UI_FindMatch()
    {
        // Without a current deck the press has no effect: no event is fired and no popup opens.
        if (CardService.instance.CurrentPlayerDeck is null)
            return;
        EventManager.Fire(this, new Au_FindMatch());
        UIPanelService.Show(Hub_UIPanelIds.MatchMakingPopup);
    }

    protected override void OnTurnOn()
    {
        ShowMode(GameModeType.Uninitialised);
        EventManager.Fire(this, new Au_ShowDecks());
        // The default deck is loaded before the listing, because the cells look up the current
        // deck while they are filled.
        PNL_MainMenu.LoadDefaultDeck();
        ListDecks();
    }

    protected override void Update()
    {
        // Leaves out the player's own client, and stays at zero if the count is still zero. A
        // count of 5 gives 4 and the "available" colour, a count of 1 gives 0 and the other one.
        var otherPlayerCount = Math.Max(NetworkingService.Client.PlayerCountOutsideRooms - 1, 0);
        // Three cases: the service is connected and the count is shown, only its client is
        // connected and the text says so, or neither is and the player is offline.
        var (text, color) = NetworkingService.IsConnected
            ? ($"Online Players: {otherPlayerCount}", otherPlayerCount > 0 ? pvpAvailable : pvpNotAvailable)
            : NetworkingService.Client.IsConnected ? ("Connecting..", Color.White) : ("Offline", pvpNotAvailable);
        onlinePlayersText.SetTextDirectly(text);
        onlinePlayersText.TextColour = color;
    }

    void ShowMode(GameModeType mode)
    {
        selectedMode = mode;
        // None of the three items has the mode Uninitialised, so that value removes every
        // highlight.
        foreach (var item in modeItems)
            item.UpdateItemState(selected: item.mode == mode);
        deckGroup.SetActive(mode != GameModeType.Uninitialised);
        // Also fires when a mode is deselected and when OnTurnOn resets the panel, not only after
        // a choice.
        EventManager.Fire(this, new Au_GameModeSelection());
    }

    void ListDecks()
    {
        decks = CardService.instance.ValidPlayerDecks;
        // Going through zero makes the count change even if the new list is as long as the old
        // one, as after SelectDeck, where only the highlight differs.
        deckList.Count = 0;
        deckList.Count = decks.Count;
        noDecksLabel.SetActive(decks.Count == 0);
    }
}
