/*
 * Lets the player choose a discipline for a Korvu, sends the choice to the server and leads on to
 * the next screen. AddParts builds the buttons, pages and pack; SetupDisciplineSelection must
 * follow with the Korvu's data and makes a first selection. SetSelection keeps selectedId, the
 * pack, the description page and the highlighted button in step. DisciplineSelected sends
 * selectedId; on success the first deck is saved, the card pack is opened and DisciplineRewarded
 * decides where to go, while on failure the choice is shown again.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Events;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Screens.Creation;

public sealed class KorvCreation_DisciplineSelection : Component
{
    /// <summary>
    /// None marks an id that was not given. The price is used only for analytics, where it is
    /// logged as 0 until the tutorial has been completed.
    /// </summary>
    const int None = -1, RecruitPrice = 100;
    const double MinSecondsBetweenPages = 0.3;

    readonly List<KorvCreation_DisciplineUI> disciplineButtons = [];
    readonly List<DisciplineSelectionInfo> disciplinePages = [];
    SceneObject SelectingGroup = null!;
    KorvCreation_DisciplinePackUI packButton = null!;
    Button cardsButton = null!;
    KorvCreation_AvailableCardsDisplay? cardsDisplay;
    KorvUnlockData unlockData = null!;
    PNL_KavomariCreation popup = null!;
    /// <summary>
    /// The minimum date makes the first selection pass the time check in SetSelection.
    /// </summary>
    DateTime timePageLastChanged = DateTime.MinValue;
    int korvuID = None, forcedDiscipline = None;

    public int selectedId { get; private set; } = (int)DisciplineEnum.Taekwondoje;

    public UI_DisciplineCardPack_RTManager RTManagerCardPack { get; set; } = null!;

    /// <summary>Set by the tutorial, which opens the next screen itself.</summary>
    public bool skipTransitionToDeckSelection { get; set; }

    /// <summary>
    /// With a forced discipline, the buttons are hidden and that discipline is selected. Otherwise
    /// the first unlocked button wins, and Raderidaz is the fallback if none is unlocked.
    /// RTManagerCardPack must have been assigned before this call.
    /// </summary>
    public void SetupDisciplineSelection(KorvUnlockData _unlock, int _korvuId, int _disciplineId,
        PNL_KavomariCreation _popup)
    {
        (unlockData, korvuID, forcedDiscipline, popup) = (_unlock, _korvuId, _disciplineId, _popup);
        packButton.packArt.Texture = RTManagerCardPack.Picture;
        var level = ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel;
        // Buttons are created without a discipline and get one here by position. This has to
        // happen before the search for an unlocked button below.
        foreach (var (button, discipline) in disciplineButtons.Zip(unlockData.disciplines))
        {
            button.Object.SetActive(forcedDiscipline == None);
            button.SetupUI(discipline, level);
        }
        SetSelection(forcedDiscipline != None ? forcedDiscipline
            : disciplineButtons.Find(static button => button.IsUnlocked)?.disciplineID
                ?? (int)DisciplineEnum.Raderidaz);
    }

    /// <summary>
    /// The time is stored only for accepted selections. After one at 0 s, a tap at 0.2 s is dropped
    /// and one at 0.35 s is accepted, because it is measured from 0 s. A dropped call changes
    /// nothing, not even selectedId.
    /// </summary>
    public void SetSelection(int id)
    {
        // Ignores fast taps, because the animations of two pages would overlap.
        if ((DateTime.UtcNow - timePageLastChanged).TotalSeconds <= MinSecondsBetweenPages)
            return;
        foreach (var button in disciplineButtons)
            button.DisableSelection();
        // Set before ShowPack, which looks up the discipline by this field.
        selectedId = id;
        RTManagerCardPack.SetToDiscipline(id);
        ShowPack();
        cardsButton.Object.SetActive(KorvCreation_AvailableCardsDisplay.GetUsableCards(unlockData, id).Count > 0);
        foreach (var (disciplineId, page) in disciplinePages)
            if (disciplineId == id)
                page.Show();
            else
                page.Hide();
        timePageLastChanged = DateTime.UtcNow;
        EventManager.Fire(this, new Au_DisciplineSelection(id));
        // Hidden buttons are passed over, so nothing is highlighted when the discipline was
        // forced.
        disciplineButtons.Find(button => button.Object.IsActiveSelf && button.disciplineID == id)?.EnableSelection();
    }

    /// <summary>
    /// The confirm button is hidden first, so it cannot be pressed a second time for the same
    /// choice. The analytics events are logged before the server has answered.
    /// </summary>
    public void DisciplineSelected()
    {
        packButton.ButtonPress();
        var discipline = (DisciplineEnum)selectedId;
        AnalyticsService.LogButtonPressed("DisciplineSelect_" + discipline);
        AnalyticsService.LogEvent(Event.newKavomariAcquired,
            (Parameter.playerLevel, ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel),
            (Parameter.amountZozove, FTUEService.HasCompletedFTUE ? RecruitPrice : 0),
            (Parameter.totalGamePlayTime, AnalyticsService.TotalGamePlayTime),
            (Parameter.kavomariID, unlockData.unlockedKorvuID),
            (Parameter.disciplineID, discipline));
        SendDisciplineSelection(selectedId).Forget();
    }

    /// <summary>
    /// The display is created on first use and reused afterwards. It is attached to the popup, not
    /// to this page, so OnDestroy has to remove it.
    /// </summary>
    public void UI_OpenCardDisplay()
    {
        AnalyticsService.LogButtonPressed("DisciplineOpenCardDisplay_" + (DisciplineEnum)selectedId);
        (cardsDisplay ??= KorvCreation_AvailableCardsDisplay.AddTo(popup.Object, UI_CloseCardDisplay)).ShowDisplay(
            selectedId, unlockData);
    }

    public void UI_CloseCardDisplay() => cardsDisplay?.Hide();

    /// <summary>The card display is a child of the popup, so it would otherwise remain.</summary>
    protected override void OnDestroy() => cardsDisplay.NullIfDestroyed()?.Object.Destroy();

    internal Button ConfirmButton { get; private set; } = null!;

    internal RectTransform DisciplinesArea { get; private set; } = null!;

    internal void AddParts()
    {
        SelectingGroup = Object.AddArea("Choice").Object;
        RectTransform.Of(SelectingGroup).Fill();
        SelectingGroup.AddLabel(LocIDs.DeckBuilding_Discipline,
            TextStyle.LargeTitle with
            {
                Size = 92,
                Color = Color.Parse("#FFF2A8"),
            }).Area.PlaceTopLeft(360, 6, 1200, 130);
        DisciplinesArea = SelectingGroup.AddArea("Disciplines");
        DisciplinesArea.PlaceTopLeft(70, 170, 520, 712);
        var disciplines = KorvuService.instance.discipline.allDisciplines;
        for (var i = 0; i < disciplines.Count; i++)
        {
            var button = KorvCreation_DisciplineUI.AddTo(DisciplinesArea.Object, SetSelection);
            // Two columns: index 3 gives x = 1 * 272 and y = 1 * 250. The area of 520 by 712 holds
            // three such rows, which is six buttons.
            button.Area.PlaceTopLeft(i % 2 * 272, i / 2 * 250, 248, 212);
            disciplineButtons.Add(button);
        }
        cardsButton = SelectingGroup.AddButton(LocIDs.KorvCreation_YourCards, Tone.Blue, UI_OpenCardDisplay);
        cardsButton.Area.PlaceTopLeft(750, 910, 300, 108);
        foreach (var discipline in disciplines)
            disciplinePages.Add(new(discipline.id, AddPage(discipline.id)));
        ConfirmButton = SelectingGroup.AddButton(LocIDs.Popup_Confirm, Tone.Gold, DisciplineSelected)
            .WithShortcut(Key.Enter);
        ConfirmButton.Area.PlaceTopLeft(1310, 896, 430, 124);
        // Needs the confirm button, which it hides until a discipline is shown, so that button is
        // created first.
        packButton = KorvCreation_DisciplinePackUI.AddTo(SelectingGroup, ConfirmButton.Object);
        packButton.Area.PlaceTopLeft(600, 112, 600, 750);
    }

    /// <summary>
    /// All pages share one position, so each starts inactive and SetSelection shows only the one
    /// that matches.
    /// </summary>
    ShowHideTweenAnimator AddPage(int disciplineId)
    {
        var page = SelectingGroup.AddMasterAndDescription(disciplineId);
        page.PlaceTopLeft(1180, 290, 690, 550);
        page.Object.SetActive(false);
        return page.Object.AddPopAnimation();
    }

    /// <summary>
    /// The choice is hidden while the request runs. Success needs an answer that also says the
    /// discipline is available. A missing answer is reported as an interrupted connection; an
    /// unavailable discipline just brings the choice back.
    /// </summary>
    async Task SendDisciplineSelection(int disciplineId)
    {
        SelectingGroup.SetActive(false);
        var answer = await ServerCall.Try(() =>
            ServerService.User.DisciplineSelection(new()
            {
                korvuID = unlockData.unlockedKorvuID, disciplineID = disciplineId,
            }));
        if (answer is { Succeeded: true, Value: { disciplineNotAvailable: false } })
        {
            QuestsService.instance.ReportProgress(QuestTrackedStat.CollectNewKavomari);
            // The player may close the game while looking at the new cards.
            await SaveFirstDeck();
            await OpenCardPack(answer.Value.newDisciplineCards, disciplineId);
            DisciplineRewarded();
            return;
        }
        if (answer.Value is null)
            NoInternetHandler.KorvuCreationFlowInterrupt();
        if (!this.IsAlive())
            return;
        SelectingGroup.SetActive(true);
        // Shows the confirm button again, which DisciplineSelected had hidden.
        ShowPack();
    }

    /// <summary>
    /// If no discipline of the Korvu has the selected id, the title and the confirm button stay as
    /// they were.
    /// </summary>
    void ShowPack()
    {
        if (unlockData.disciplines.Find(row => row.id == selectedId) is { } discipline)
            packButton.SetupUI(discipline);
    }

    async Task SaveFirstDeck()
    {
        await ServerCall.Try(() =>
            CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                unlockData.korvuData.id, addCards: true)));
    }

    /// <summary>
    /// Completes only when the opening panel has been closed, so the caller does not change the
    /// screen underneath it. With no cards it returns at once and the flow goes on.
    /// </summary>
    async Task OpenCardPack(List<RewardData> cards, int disciplineId)
    {
        if (cards.Count == 0)
            return;
        var openingPanel = popup.UIPanelService.GetPanel<PNL_RewardOpening>();
        openingPanel.SetRewards(cards);
        popup.UIPanelService.Show(openingPanel.PanelId);
        // For this kind of opening, packRarity carries the discipline id, cast to the enum, and
        // not a rarity.
        openingPanel.StartOpeningSequence_Pack(RewardOpeningTypes.KorvuDisciplineOpening,
            packRarity: (CardPackRarityEnum)disciplineId);
        await openingPanel.WaitClosed();
    }

    /// <summary>
    /// The event is fired in every case. An owned Korvu or a forced discipline leads back to the
    /// main menu: by a state change if the creation state is active and the transition is not
    /// skipped, otherwise by hiding the popup and refreshing the menu if it is active. A new Korvu
    /// with a free choice goes to the deck selection, unless the tutorial has set the skip flag.
    /// </summary>
    void DisciplineRewarded()
    {
        EventManager.Fire(this, new DisciplineSelectionFinishedEvent());
        if (korvuID != None || forcedDiscipline != None)
        {
            if (!skipTransitionToDeckSelection && FSM_Hub.FSM.StateActive && FSM_Hub.FSM.IsInState("KavomariCreation"))
            {
                // No other screen is open behind this one.
                FSM_Hub.FSM.ChangeState("MainMenu");
                return;
            }
            popup.UIPanelService.Hide(Hub_UIPanelIds.KavomariCreation);
            // The main menu behind this screen has to show the new Korvu.
            if (popup.UIPanelService.GetPanel<PNL_MainMenu>() is { Object.IsActive: true } menu)
                menu.GetMiddleManager().OnTurnOn();
        }
        else if (!skipTransitionToDeckSelection)
            GoToDeckSelection();
    }

    static void GoToDeckSelection() =>
        FSM_Hub.FSM.ChangeState("DeckSelection", DeckBuilding_DeckSelectionManager.FocusType.NewKorvu);
}
