/*
 * Presents the two opponents in a timed animation and then opens the panel for the starting
 * player. Template builds the parts and one timeline of about four seconds that moves them in,
 * holds them and moves them out. OnTurnOn collects names, looks and game mode, lets ShowPlayers
 * put them on the parts, counts a quest statistic and calls PlayWhenPainted, which starts the
 * timeline once the painting is done. When the timeline stops, OnEnd switches to the next panel.
 */
using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>Shows both players and their creatures before a match, and then starts the coin toss.</summary>
public sealed class PNL_PreBattle : UIPanel
{
    /// <summary>How far the sheets, the parts at the top and the creatures move to leave the screen.</summary>
    const int SheetDistance = 2100, TopDistance = 280, CreatureDistance = 900;

    /// <summary>
    /// Moves the parts and also determines when the panel closes, through its Stopped event.
    /// </summary>
    Timeline director = null!;
    /// <summary>
    /// Hides the whole panel by its alpha while PlayWhenPainted waits.
    /// </summary>
    CanvasGroup contentGroup = null!;
    /// <summary>
    /// Renders the creatures into the picture that the creatures field shows. It is null until the
    /// first call of ShowPlayers and is then reused.
    /// </summary>
    UI_PreBattle_RTManager? renderTextureObject;
    RawImage creatures = null!;
    VersusName player = null!, opponent = null!;
    Painting leftSheet = null!, rightSheet = null!;
    UILocLabelTextMesh modeText = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PreBattle>(CardGame_UIPanelIds.PreBattle, static panel =>
        {
            var root = panel.Object;
            // The match's keyboard shortcuts must not work before the table is visible.
            root.Add<FocusScope>();
            panel.contentGroup = root.Add<CanvasGroup>();
            // The right sheet is added first, so the left one lies in front of it where they meet.
            panel.rightSheet = AddSheet(isLeft: false);
            panel.leftSheet = AddSheet(isLeft: true);
            panel.creatures = root.AddArea("Creatures").Object.Add<RawImage>(image => image.IsRaycastTarget = false);
            panel.creatures.Area.Fill();
            var star = root.AddPainting(new ClashStar(), "Clash");
            star.Area.Place(new(0.5f), new(8, 168), new(400), new(0.5f));
            var versus = star.Object.AddPainting(new ArchedWord("VS") { Arch = 0, Tilt = 6 }, "VS");
            versus.Area.Fill(16, 76, 16, 76);
            (panel.player, panel.opponent) =
                (VersusName.AddTo(root, isLeft: true), VersusName.AddTo(root, isLeft: false));
            // Holds the valance and the sign, so that the timeline can move both by moving one
            // area.
            var topArea = root.AddArea("Above").Fill();
            var valance = topArea.Object.AddPainting(new Valance(Color.Parse("#B8324A")), "Valance");
            valance.Area.FillPart(new(0, 1), Vector2.One, -4, -110, -4, 0);
            var sign = topArea.Object.AddHangingBoard(Palette.Lacquer);
            sign.Area.Place(new(0.5f, 1), new(0, -86), new(320, 92));
            panel.modeText = sign.Object.AddLabel(0, TextStyle.Title with { Size = 50 });
            panel.modeText.Area.Fill(24, 4, 24, 4);

            // The two sheets meet in the middle, and then everything else appears. At the end, the creatures disappear
            // downwards, and the sheets open and reveal the table.
            var (playerArea, opponentArea) = (panel.player.Area, panel.opponent.Area);
            // Times are in seconds, and each amount runs from 0 to 1. A part is usually offset by
            // its distance times (1 - amount) on the way in and by distance times amount on the
            // way out, so both meet at the resting place. The star's formula amount * (3 - 2 *
            // amount) reaches 1.125 at 0.75 and returns to 1, which makes it overshoot. Nothing
            // moves between 1.1 and 3.4 seconds, which is the time to read the names.
            panel.director = root.Add<Timeline>(timeline => timeline
                .Animate(0, 0.3f, amount =>
                    topArea.AnchoredPosition = new(0, TopDistance * (1 - amount)), Ease.OutCubic)
                .Animate(0, 0.3f, amount =>
                    panel.leftSheet.Area.AnchoredPosition = new(-SheetDistance * (1 - amount), 0),
                    Ease.OutCubic)
                .Animate(0.12f, 0.4f, amount =>
                    panel.rightSheet.Area.AnchoredPosition = new(SheetDistance * (1 - amount), 0), Ease.OutCubic)
                .Animate(0.3f, 0.65f, amount =>
                    panel.creatures.Area.AnchoredPosition = new(0, -CreatureDistance * (1 - amount)), Ease.OutCubic)
                .Animate(0.5f, 0.85f, amount =>
                    playerArea.AnchoredPosition = new(playerArea.AnchoredPosition.X, -320 * (1 - amount) - 20),
                    Ease.OutBack)
                .Animate(0.6f, 0.95f, amount =>
                    opponentArea.AnchoredPosition = new(opponentArea.AnchoredPosition.X, -320 * (1 - amount) - 20),
                    Ease.OutBack)
                .Animate(0.85f, 1.1f, amount => star.Object.LocalScale = new(amount * (3 - 2 * amount)), Ease.OutQuad)
                .Animate(3.4f, 3.75f, amount =>
                    panel.creatures.Area.AnchoredPosition = new(0, -CreatureDistance * amount), Ease.InBack)
                .Animate(3.5f, 3.75f, amount => star.Object.LocalScale = new(1 - amount), Ease.InQuad)
                .Animate(3.6f, 4, amount =>
                {
                    // These five moves run together, after the creatures have begun to leave at
                    // 3.4 seconds. The sheets go back to the sides from which they came.
                    panel.leftSheet.Area.AnchoredPosition = new(-SheetDistance * amount, 0);
                    panel.rightSheet.Area.AnchoredPosition = new(SheetDistance * amount, 0);
                    topArea.AnchoredPosition = new(0, TopDistance * amount);
                    // The names rest at -20, so this line must start from there. They end at -360,
                    // below the -340 from which they came in.
                    playerArea.AnchoredPosition = new(playerArea.AnchoredPosition.X, -20 - 340 * amount);
                    opponentArea.AnchoredPosition = new(opponentArea.AnchoredPosition.X, -20 - 340 * amount);
                }, Ease.InQuad)
                .SignalAt(0.3f, panel.SIG_Au_ShowKorvus)
                .SignalAt(0.5f, panel.SIG_Au_ShowInfo)
                .SignalAt(0.9f, panel.SIG_Au_ShowEventClash)
                .SignalAt(3.5f, panel.SIG_Au_HideEventClash));
            // The panel has no other way to the next step, so the timeline must be able to reach
            // its end.
            panel.director.Stopped += panel.OnEnd;

            Painting AddSheet(bool isLeft)
            {
                // Discipline 0 gives the default colours. ShowPlayers replaces this picture when
                // the players are known.
                var sheet = root.AddPainting(VersusSheet.Create(0, isLeft), "Sheet");
                sheet.Area.Fill();
                return sheet;
            }
        });

    public void SIG_Au_ShowInfo() { }

    /// <summary>
    /// Called at 0.3 seconds, when the creatures begin to rise. One signal starts the sequences of
    /// both sides.
    /// </summary>
    public void SIG_Au_ShowKorvus()
    {
        EventManager.Fire(this, new Au_ShowPlayerGroupSequence());
        EventManager.Fire(this, new Au_ShowOppositionGroupSequence());
    }

    public void SIG_Au_ShowEventClash() => EventManager.Fire(this, new Au_ShowEventClash());

    public void SIG_Au_HideEventClash() => EventManager.Fire(this, new Au_HideEventClash());

    protected override void OnTurnOn()
    {
        var state = GameplayService.gameState;
        // A missing opponent gives an empty name, which leads to the fallback below. An opponent
        // without a name gets a visible placeholder instead.
        var name = state.currentOpponent is { } other ? other.playerName ?? "Error: No Name Found" : "";
        var shortName = PlayerNames.Shorten(name);
        // If nothing readable is left of the shortened name, the name stored in the gameplay
        // service is used. Without a matchmaking service, the mode counts as practice.
        ShowPlayers(GameplayService.Account.DisplayNameAdjusted, state.currentPlayer?.korvuData,
            string.IsNullOrWhiteSpace(shortName) && GameplayService.HasInstance ? GameplayService.Instance!.opponentName
                : shortName, state.currentOpponent?.korvuData,
            GameplayService.matchmakingService?.MatchType ?? GameModeType.Practice);
        // Counts once each time the panel is turned on, so ShowPlayers can be called without
        // changing quests.
        CountDisciplineForQuests(state.currentPlayer?.korvuData?.id);
        // Not awaited, so OnTurnOn returns at once and the animation begins later.
        PlayWhenPainted().Forget();
    }

    /// <summary>Waits until all backgrounds have been painted. Texts would otherwise appear without them.</summary>
    async Task PlayWhenPainted()
    {
        // The panel stays active but transparent during the wait. The timeline starts afterwards,
        // so that none of its four seconds is lost.
        contentGroup.Alpha = 0;
        await World.Canvases.WaitUntilPainted();
        contentGroup.Alpha = 1;
        director.Play();
    }

    /// <summary>
    /// The render object is kept across scenes, so it would otherwise stay active after the panel
    /// is gone. ShowPlayers activates it again.
    /// </summary>
    protected override void OnHidden() => renderTextureObject?.Object.SetActive(false);

    internal void ShowPlayers(string playerName, Korvu_LocalData? playerLook, string opponentName,
        Korvu_LocalData? opponentLook, GameModeType mode)
    {
        // Created once per panel. The texture is also assigned just this once, because later calls
        // draw into the same picture.
        if (renderTextureObject is null)
        {
            renderTextureObject = UI_PreBattle_RTManager.Template.Instantiate<UI_PreBattle_RTManager>();
            renderTextureObject.Object.KeepAcrossScenes();
            creatures.Texture = renderTextureObject.Picture;
        }
        // Undoes OnHidden, and comes before the new looks are shown and the animation starts.
        renderTextureObject.Object.SetActive(true);
        renderTextureObject.Show(playerLook, opponentLook);
        StartRoutine(renderTextureObject.PlayPreBattleAnimations());
        var playerDiscipline = GetDiscipline(playerLook, belongsToPlayer: true);
        var opponentDiscipline = GetDiscipline(opponentLook, belongsToPlayer: false);
        // A missing look gives no creature name and discipline 0. For the opponent, no creature
        // name is shown in any case.
        player.Show(playerName, playerLook is null ? null : GetCreatureName(playerLook.id), playerDiscipline);
        opponent.Show(opponentName, null, opponentDiscipline);
        leftSheet.Artwork = VersusSheet.Create(playerDiscipline, isLeft: true);
        // If both disciplines are the same, the opponent's sheet has the default colours.
        rightSheet.Artwork =
            VersusSheet.Create(opponentDiscipline == playerDiscipline ? 0 : opponentDiscipline, isLeft: false);
        // The name of the enum value is part of the text's key: Practice becomes
        // Battle_GameMode_Practice. Renaming a mode therefore needs a matching text.
        modeText.Set(new LocID($"Battle_GameMode_{mode}"));
    }

    /// <summary>
    /// Returns 0 for a human opponent, whose discipline is unknown. The player's own discipline is stored in the
    /// account, and the discipline of a computer opponent in its look.
    /// </summary>
    static int GetDiscipline(Korvu_LocalData? look, bool belongsToPlayer) => look switch
    {
        null => 0,
        _ when belongsToPlayer && GameplayService.Account.GetDiscipline(look.id) is { } discipline => (int)discipline,
        _ when !belongsToPlayer && GameplayService.gameState.currentOpponent is { player.isHuman: true } => 0,
        _ => look.disciplineID,
    };

    /// <summary>
    /// Returns null if the service or the inventory item is missing, and the name is then left out.
    /// </summary>
    static string? GetCreatureName(int korvuID) =>
        KorvuService.instance?.GetFullKorvuItemFromInventory(korvuID)?.playfabData.korvuName;

    static void CountDisciplineForQuests(int? korvuID)
    {
        // A missing creature, an unknown discipline or one that is not listed gives null, and
        // nothing is counted. A new discipline needs its own line here.
        QuestTrackedStat? statisticToCount = korvuID is { } id ? GameplayService.Account.GetDiscipline(id) switch
        {
            DisciplineEnum.Raderidaz => QuestTrackedStat.PlayasRaderidaz,
            DisciplineEnum.Taekwondoje => QuestTrackedStat.PlayasTaekwonDoje,
            DisciplineEnum.BiteThai => QuestTrackedStat.PlayasBiteThai,
            DisciplineEnum.Woofchun => QuestTrackedStat.PlayasWoofChun,
            DisciplineEnum.Grellkai => QuestTrackedStat.PlayasGrellkai,
            DisciplineEnum.Shyjitsu => QuestTrackedStat.PlayasShyjitsu,
            _ => null,
        } : null;
        if (statisticToCount is { } statistic)
            GameplayService.Account.UpdateQuestData(statistic, 1);
    }

    void OnEnd()
    {
        // The next panel is requested before this one closes.
        UIPanelService.Show(CardGame_UIPanelIds.StartingPlayer);
        UI_ClosePopup_Confirm();
    }
}
