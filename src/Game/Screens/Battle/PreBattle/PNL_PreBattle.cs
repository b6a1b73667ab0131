/*
 * Introduces the two players with an animation of about four seconds. OnTurnOn collects names,
 * Korvu and game mode from the match state and hands them to ShowPlayers, which fills the boards,
 * the backgrounds and the picture rendered by UI_PreBattle_RTManager. PlayWhenPainted then keeps
 * the content invisible until the canvases are painted and starts the timeline built in Template.
 * The timeline moves the parts in and out and calls the SIG_ methods on the way. When it stops,
 * OnAnimationEnded opens the coin toss and closes this panel.
 */
using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>Shows both players and their Korvu before a match.</summary>
public sealed class PNL_PreBattle : UIPanel
{
    const int BackgroundOffscreenDistance = 2100, TopOffscreenDistance = 280, KorvuOffscreenDistance = 900;

    Timeline director = null!;
    CanvasGroup contentGroup = null!;
    /// <summary>
    /// Created at the first ShowPlayers and kept across scenes, then only switched on and off.
    /// </summary>
    UI_PreBattle_RTManager? renderTextureObject;
    RawImage creatures = null!;
    VersusNameBoard player = null!, opponent = null!;
    ArtworkImage leftBackground = null!, rightBackground = null!;
    UILocLabelTextMesh modeText = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PreBattle>(CardGame_UIPanelIds.PreBattle, static panel =>
        {
            var root = panel.Object;
            // Blocks the keyboard shortcuts of the match until the table is visible.
            root.Add<FocusScope>();
            panel.contentGroup = root.Add<CanvasGroup>();
            panel.rightBackground = AddBackground(isLeft: false);
            panel.leftBackground = AddBackground(isLeft: true);
            panel.creatures = root.AddArea("Creatures").Object.Add<RawImage>(image => image.IsRaycastTarget = false);
            panel.creatures.Area.Fill();
            // The timeline scales the star by p * (3 - 2p), which passes its final size: 1.125 at
            // p = 0.75, then 1 at the end.
            var star = root.AddPainting(new VersusStar(), "Clash");
            star.Area.Place(new(0.5f), new(8, 168), new(400), pivot: new(0.5f));
            var versus = star.Object.AddPainting(new ArchedWord("VS") { ArchHeight = 0, LetterTilt = 6 }, "VS");
            versus.Area.Fill(left: 16, bottom: 76, right: 16, top: 76);
            (panel.player, panel.opponent) =
                (VersusNameBoard.AddTo(root, isLeft: true), VersusNameBoard.AddTo(root, isLeft: false));
            // Valance and sign share this parent, so the timeline moves both with one position.
            var topArea = root.AddArea("Above").Fill();
            var valance = topArea.Object.AddPainting(new Valance(Color.Parse("#B8324A")), "Valance");
            valance.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -4, bottom: -110, right: -4, top: 0);
            var sign = topArea.Object.AddHangingBoard(Palette.Lacquer);
            sign.Area.Place(new(0.5f, 1), new(0, -86), new(320, 92));
            panel.modeText = sign.Object.AddLabel(textId: 0, TextStyle.Title with { Size = 50 });
            panel.modeText.Area.Fill(left: 24, bottom: 4, right: 24, top: 4);

            var (playerArea, opponentArea) = (panel.player.Area, panel.opponent.Area);
            // The parts come in from 0 to 1.1 seconds, rest until 3.4 and are gone at 4. Where an
            // entrance and an exit move the same part, the exit must begin where the entrance
            // ended, or the part jumps: the name boards go from -340 to -20, and later from -20 to
            // -360.
            panel.director = root.Add<Timeline>(timeline => timeline
                .Animate(from: 0, to: 0.3f, progress =>
                    topArea.AnchoredPosition = new(0, TopOffscreenDistance * (1 - progress)), Ease.OutCubic)
                .Animate(0, 0.3f, progress =>
                    panel.leftBackground.Area.AnchoredPosition = new(-BackgroundOffscreenDistance * (1 - progress), 0),
                    Ease.OutCubic)
                .Animate(0.12f, 0.4f, progress =>
                    panel.rightBackground.Area.AnchoredPosition = new(BackgroundOffscreenDistance * (1 - progress), 0),
                    Ease.OutCubic)
                .Animate(0.3f, 0.65f, progress =>
                    panel.creatures.Area.AnchoredPosition = new(0, -KorvuOffscreenDistance * (1 - progress)),
                    Ease.OutCubic)
                .Animate(0.5f, 0.85f, progress =>
                    playerArea.AnchoredPosition = new(playerArea.AnchoredPosition.X, -320 * (1 - progress) - 20),
                    Ease.OutBack)
                .Animate(0.6f, 0.95f, progress =>
                    opponentArea.AnchoredPosition = new(opponentArea.AnchoredPosition.X, -320 * (1 - progress) - 20),
                    Ease.OutBack)
                .Animate(0.85f, 1.1f, progress =>
                    star.Object.LocalScale = new(progress * (3 - 2 * progress)), Ease.OutQuad)
                .Animate(3.4f, 3.75f, progress =>
                    panel.creatures.Area.AnchoredPosition = new(0, -KorvuOffscreenDistance * progress), Ease.InBack)
                .Animate(3.5f, 3.75f, progress => star.Object.LocalScale = new(1 - progress), Ease.InQuad)
                .Animate(3.6f, 4, progress =>
                {
                    panel.leftBackground.Area.AnchoredPosition = new(-BackgroundOffscreenDistance * progress, 0);
                    panel.rightBackground.Area.AnchoredPosition = new(BackgroundOffscreenDistance * progress, 0);
                    topArea.AnchoredPosition = new(0, TopOffscreenDistance * progress);
                    playerArea.AnchoredPosition = new(playerArea.AnchoredPosition.X, -20 - 340 * progress);
                    opponentArea.AnchoredPosition = new(opponentArea.AnchoredPosition.X, -20 - 340 * progress);
                }, Ease.InQuad)
                .CallAt(0.3f, panel.SIG_Au_ShowKorvus)
                .CallAt(0.5f, panel.SIG_Au_ShowInfo)
                .CallAt(0.9f, panel.SIG_Au_ShowEventClash)
                .CallAt(3.5f, panel.SIG_Au_HideEventClash));
            // This is how the panel ends: without the handler the coin toss would not open.
            panel.director.Stopped += panel.OnAnimationEnded;

            ArtworkImage AddBackground(bool isLeft)
            {
                // Discipline 0 holds until ShowPlayers sets the background of the match.
                var background = root.AddPainting(VersusBackground.Create(disciplineId: 0, isLeft), "Sheet");
                background.Area.Fill();
                return background;
            }
        });

    public void SIG_Au_ShowInfo() { }

    /// <summary>
    /// Called at 0.3 seconds, when the creatures begin to rise.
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
        // An opponent without a name gets the error text, and a missing opponent an empty one.
        var fullOpponentName =
            state.currentOpponent is { } opponentInfo ? opponentInfo.playerName ?? "Error: No Name Found" : "";
        var shortOpponentName = PlayerNames.Shorten(fullOpponentName);
        // A blank name falls back to the one GameplayService holds, so an opponent missing from
        // the state can still have a name on the board.
        var opponentName = string.IsNullOrWhiteSpace(shortOpponentName) && GameplayService.HasInstance
            ? GameplayService.Instance!.opponentName
            : shortOpponentName;
        // Without a matchmaking service the match is shown as practice.
        ShowPlayers(GameplayService.PlayerData.DisplayNameAdjusted, state.currentPlayer?.korvuData,
            opponentName, state.currentOpponent?.korvuData,
            GameplayService.matchmakingService?.MatchType ?? GameModeType.Practice);
        CountMatchForDisciplineQuest(state.currentPlayer?.korvuData?.id);
        // Not awaited, so OnTurnOn returns while the painting goes on.
        PlayWhenPainted().Forget();
    }

    async Task PlayWhenPainted()
    {
        // Hides everything until the backgrounds are painted, because the texts would appear first.
        contentGroup.Alpha = 0;
        await World.Canvases.WaitUntilPainted();
        contentGroup.Alpha = 1;
        // The timeline starts only now, so none of the entrance is lost while the content is
        // invisible.
        director.Play();
    }

    /// <summary>
    /// The object survives scene changes, so it has to be switched off here; ShowPlayers switches
    /// it on again.
    /// </summary>
    protected override void OnHidden() => renderTextureObject?.Object.SetActive(false);

    internal void ShowPlayers(string playerName, Korvu_LocalData? playerKorvu, string opponentName,
        Korvu_LocalData? opponentKorvu, GameModeType mode)
    {
        // The texture is assigned once, because the same render object serves later calls.
        if (renderTextureObject is null)
        {
            renderTextureObject = UI_PreBattle_RTManager.Template.Instantiate<UI_PreBattle_RTManager>();
            renderTextureObject.Object.KeepAcrossScenes();
            creatures.Texture = renderTextureObject.Picture;
        }
        renderTextureObject.Object.SetActive(true);
        renderTextureObject.Show(playerKorvu, opponentKorvu);
        StartRoutine(renderTextureObject.PlayPreBattleAnimations());
        var playerDisciplineId = GetDisciplineId(playerKorvu, belongsToPlayer: true);
        var opponentDisciplineId = GetDisciplineId(opponentKorvu, belongsToPlayer: false);
        player.Show(playerName, playerKorvu is null ? null : GetKorvuName(playerKorvu.id), playerDisciplineId);
        // GetKorvuName searches the player's own inventory, so the opponent's board gets no Korvu
        // name.
        opponent.Show(opponentName, korvuName: null, opponentDisciplineId);
        leftBackground.Artwork = VersusBackground.Create(playerDisciplineId, isLeft: true);
        // If both players have the same discipline, 0 gives the opponent's background the default colours.
        rightBackground.Artwork =
            VersusBackground.Create(opponentDisciplineId == playerDisciplineId ? 0
                : opponentDisciplineId, isLeft: false);
        // The text key is built from the enum name, such as Battle_GameMode_Practice, so a new or
        // renamed mode needs a text with that key.
        modeText.Set(new LocID($"Battle_GameMode_{mode}"));
    }

    /// <summary>
    /// Gives 0 for no Korvu or a human opponent. For the player, the discipline from PlayerData
    /// comes first; if there is none, or the opponent is not known to be human, the value in the
    /// Korvu's own data is used. The order matters, because the last case takes whatever the others
    /// leave.
    /// </summary>
    static int GetDisciplineId(Korvu_LocalData? korvu, bool belongsToPlayer) => korvu switch
    {
        null => 0,
        _ when belongsToPlayer && GameplayService.PlayerData.GetDiscipline(korvu.id) is { } discipline =>
            (int)discipline,
        // The discipline of a human opponent is unknown.
        _ when !belongsToPlayer && GameplayService.gameState.currentOpponent is { player.isHuman: true } => 0,
        _ => korvu.disciplineID,
    };

    /// <summary>
    /// Null if the service is missing or the inventory does not hold this Korvu.
    /// </summary>
    static string? GetKorvuName(int korvuID) =>
        KorvuService.instance?.GetFullKorvuItemFromInventory(korvuID)?.playfabData.korvuName;

    /// <summary>
    /// Runs once each time the panel turns on. Without a Korvu, or with a discipline not listed
    /// here, no quest statistic changes.
    /// </summary>
    static void CountMatchForDisciplineQuest(int? korvuID)
    {
        QuestTrackedStat? questStatistic = korvuID is { } id ? GameplayService.PlayerData.GetDiscipline(id) switch
        {
            DisciplineEnum.Raderidaz => QuestTrackedStat.PlayasRaderidaz,
            DisciplineEnum.Taekwondoje => QuestTrackedStat.PlayasTaekwonDoje,
            DisciplineEnum.BiteThai => QuestTrackedStat.PlayasBiteThai,
            DisciplineEnum.Woofchun => QuestTrackedStat.PlayasWoofChun,
            DisciplineEnum.Grellkai => QuestTrackedStat.PlayasGrellkai,
            DisciplineEnum.Shyjitsu => QuestTrackedStat.PlayasShyjitsu,
            _ => null,
        } : null;
        if (questStatistic is { } statistic)
            GameplayService.PlayerData.UpdateQuestData(statistic, amount: 1);
    }

    void OnAnimationEnded()
    {
        // The next panel opens before this one closes, so there is no moment without either.
        UIPanelService.Show(CardGame_UIPanelIds.StartingPlayer);
        UI_ClosePopup_Confirm();
    }
}
