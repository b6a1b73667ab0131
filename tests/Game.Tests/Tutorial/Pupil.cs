/*
 * Plays the tutorial as a new player would, through pointer and keys alone. Learn repeats a loop:
 * FindStep looks at what is on screen and returns a name for the lesson with an action that obeys
 * it, and the action is carried out by tapping, dragging or pressing keys. These all end in Play,
 * which feeds the pointer and advances the world by one frame, so time passes only there. Fidget
 * does the opposite and tries what was not asked for. The field hand keeps the last pointer
 * position, so that waiting doesn't move it.
 */
using System.Diagnostics;
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;
using Korvu.Environment;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Alerts;
using Korvu.Game.UI.Labels;
using Korvu.Gameplay;
using Quorvell.GameFramework;

namespace Korvu.Game.Tests.Tutorial;

/// <summary>A new player, who does what he is told, with pointer and keys.</summary>
/// <param name="step">Plays a frame of that many seconds.</param>
/// <param name="point">Moves another pointer than the one that the world is told of.</param>
sealed class Pupil(World world, Action<float> step, Action<Vector2, bool>? point = null)
{
    /// <summary>
    /// Frame is in seconds of game time, Patience in seconds of real time. Learn gives up only when
    /// Patience and LongWait, a count of rounds, are both exceeded, so neither a slow machine nor a
    /// fast one fails too early.
    /// </summary>
    const float Frame = 1 / 20f, Patience = 60;
    const int LongWait = 3000;

    Vector2 hand = new(5, 5);

    /// <summary>
    /// FSMReady is checked first, because the state can't be asked for before the game has started.
    /// </summary>
    static bool HasArrived => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && FTUEService.HasCompletedFTUE;

    /// <summary>Where nothing answers.</summary>
    Vector2 Beside => world.Screen.Size * new Vector2(0.55f, 0.93f);

    static Vector2 Board => OnScreen(GameplayService.gameplayUIManager!.playerBoard.Position);

    /// <summary>What he was told last.</summary>
    public string Heard { get; private set; } = "the start";

    /// <summary>Goes through the tutorial, all of it unless something else ends it.</summary>
    /// <param name="onLesson">Hears of everything that he is told, before he does it.</param>
    public void Learn(Action<string>? onLesson = null, Func<bool>? isOver = null)
    {
        var (since, frames) = (Stopwatch.StartNew(), 0);
        // If isOver is given, it replaces the usual end, so arriving in the main menu no longer
        // stops the loop.
        while (!(isOver?.Invoke() ?? HasArrived))
        {
            // The screen is read anew in each round, so an instruction that had no effect is
            // simply followed again.
            var (lesson, act) = FindStep();
            if (lesson is null)
            {
                Play(hand, false);
                // The server has a clock of its own.
                Thread.Sleep(1);
            }
            else
            {
                // Only a different lesson restarts the clock and the count. Repeating the same one
                // without progress therefore runs into the limit below.
                if (lesson != Heard)
                {
                    (Heard, since, frames) = (lesson, Stopwatch.StartNew(), 0);
                    onLesson?.Invoke(lesson);
                }
                act!();
            }
            // A busy machine is no reason to give up.
            if (++frames > LongWait && since.Elapsed.TotalSeconds > Patience)
                Assert.Fail($"Nothing comes after '{Heard}' in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start")}.");
        }
    }

    public void Watch(float seconds)
    {
        // Partial frames are rounded up: 0.12 seconds give three frames of 0.05.
        for (; seconds > 0; seconds -= Frame)
            Play(hand, false);
    }

    public void Tap(Vector2 at)
    {
        hand = at;
        // The pointer first arrives without pressing, then presses for two frames and lets go, so
        // the game sees each change in a frame of its own.
        Play(at, false);
        Play(at, true);
        Play(at, true);
        Play(at, false);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        // The press begins at the start point, moves in eighths and reaches the target at i = 8.
        // One more held frame there lets the target notice the pointer before the release.
        Play(from, false);
        Play(from, true);
        for (var i = 1; i <= 8; i++)
            Play(hand = Vector2.Lerp(from, to, i / 8f), true);
        Play(to, true);
        Play(to, false);
    }

    public void Press(Key key)
    {
        // Press and release are fed in separate frames, or the game might see no change at all.
        world.Input.FeedKey(key, true);
        Play(hand, false);
        world.Input.FeedKey(key, false);
        Play(hand, false);
    }

    void Play(Vector2 at, bool isPressed)
    {
        if (point is null)
            world.Input.FeedPointer(at, isPressed);
        else
            point(at, isPressed);
        step(Frame);
    }

    /// <summary>Does everything that he is not told: plays too early, attacks the wrong one, ends his turn, presses what there is.</summary>
    public void Fidget()
    {
        Tap(Beside);
        Tap(Beside);
        // Without a running match there are no cards or fighters to try.
        if (GameplayService.gameplayUIManager is not { } screen || !GameplayService.gameState.gameStarted)
            return;
        var (own, floor, enemy) = (GameplayService.gameState.currentPlayer!, world.Screen.Size * new Vector2(0.4f, 0.05f), OnScreen(screen.opponentPlinthTarget.Object.Position));
        Tap(Middle(MatchAnchors.EndTurnButton));
        // The hand is copied, because playing a card changes it during the loop.
        foreach (var card in own.HandCards.OfType<CardView>().ToArray())
        {
            Drag(OnScreen(card.Object.Position), floor);
            // The position is read again, since the first drag may have moved the card.
            Drag(OnScreen(card.Object.Position), enemy);
        }
        foreach (var fighter in own.BoardCards.OfType<BoardCreature>().Append(screen.playerPlinthTarget).Append(screen.playerPowerHolder).ToArray())
        {
            // The list was copied before the loop, so a fighter may have fallen in an earlier
            // round.
            if (!fighter.IsAlive())
                continue;
            var place = OnScreen(fighter.Object.Position);
            Tap(place);
            Drag(place, floor);
            Drag(place, enemy);
            // Holds the pointer down for ten frames, half a second. The tap that follows begins
            // with a released frame elsewhere, so the release doesn't fall on the fighter.
            for (var i = 0; i < 10; i++)
                Play(place, true);
            Tap(Beside);
        }
    }

    (string? Name, Action? Do) FindStep()
    {
        // While things still move, positions would be out of date, so there is no step and Learn
        // waits a frame. Below, the order decides: popups come before arrows and callouts, and
        // those before the pages of Korvu creation.
        if (!Table.IsAtRest)
            return default;
        if (Find<PNL_TextInputPopup>() is not null || Find<PNL_AccountCreation>() is not null)
            return ("name", () => Write("Momo"));
        if (Find<PNL_DialoguePopup>() is { } speaker)
            return (FTUEIDFinder.GetFTUEID(speaker.DialogueText.AssignedLocID)!["Tut_Dialogue_".Length..], () => Tap(Beside));
        if (world.FindAll<WSArrowOverlay>().FirstOrDefault(static arrow => arrow.continueSource is not null) is { } way)
            return ("attack-" + way.continueSource!.GetType().Name, () => Drag(OnScreen(way.From), OnScreen(way.To)));
        // Overlays that wait for nothing or point at nothing ask for no action and are left out.
        var shown = world.FindAll<UIOverlay>().Where(static overlay => overlay is { continueSource: not null, Followed: not null }).ToList();
        if (shown.OfType<SSArrowOverlay>().FirstOrDefault() is { } paw)
        {
            var at = Middle(paw.Followed!);
            // An arrow that waits for a played card needs a drag to the board, and any other just
            // a tap.
            return (Describe(shown, paw), paw.continueSource is CardPlayedContinueSource ? () => Drag(at, Board) : () => Tap(at));
        }
        if (shown.OfType<CalloutOverlay>().FirstOrDefault() is { } callout)
            return (Describe(shown, callout), callout.continueSource is FighterAttackContinueSource
                ? AttackWithWhoeverGlows : () => Tap(Beside));
        if (Find<KorvCreation_DisciplineSelection>() is not null)
            return ("discipline", () => Press(Key.Enter));
        if (Find<KorvCreation_Appearance>() is { HasSomebody: true } page)
            return page.IsNamed ? ("next", () => Press(Key.Enter)) : ("reveal", () => Tap(world.Screen.Size / 2));
        return default;
    }

    /// <summary>
    /// A callout's text id is preferred to the type name, so that two arrows of the same type with
    /// different texts count as two lessons.
    /// </summary>
    static string Describe(List<UIOverlay> shown, UIOverlay main) => shown.OfType<CalloutOverlay>().FirstOrDefault() is { } callout
        ? FTUEIDFinder.GetFTUEID(((UILocLabelBase)callout.displayText).AssignedLocID)!["Tut_".Length..] : main.GetType().Name;

    void AttackWithWhoeverGlows()
    {
        var (own, master) = (GameplayService.gameState.currentPlayer!, GameplayService.gameplayUIManager!.opponentPlinthTarget);
        // If no creature can attack yet, one idle frame passes and Learn asks again.
        if (own.BoardCards.OfType<BoardCreature>().FirstOrDefault(static fighter => fighter.IsAlive() && fighter.CardPlayable(true)) is { } ready)
            Drag(OnScreen(ready.Object.Position), OnScreen(master.Object.Position));
        else
            Play(hand, false);
    }

    void Write(string text)
    {
        // Fields whose canvas group blocks input are passed over. The tap gives the chosen field
        // the focus before the text is fed. The last pattern always matches and only names the
        // area.
        if (world.FindAll<TextField>().FirstOrDefault(static field => CanvasGroup.Allows(field.Object)) is { } field && RectTransform.Of(field.Object) is var area)
            Tap(area.ToScreen(area.Rect.Center));
        world.Input.FeedText(text);
        Play(hand, false);
        Press(Key.Enter);
        // The server has to hear of it.
        for (var i = 0; i < 40 && Find<PNL_AccountCreation>() is not null; i++)
        {
            // Ends as soon as the popup closes, or after 40 rounds with at least 200 ms of real
            // time. If it is still open then, Learn finds it again and repeats the step.
            Play(hand, false);
            Thread.Sleep(5);
        }
    }

    /// <summary>
    /// Panels that are not in the state "On", such as closed ones, are skipped. Components that are
    /// no panels count as found.
    /// </summary>
    T? Find<T>() where T : Component => world.FindAll<T>().FirstOrDefault(static found => found is not Quorvell.UIPanels.UIPanel { CurrentState: not "On" });

    /// <summary>
    /// Without a registered marker the result is the point (0, 0).
    /// </summary>
    static Vector2 Middle(OverlayAnchor anchor) => AnchorRegistry.TryGetAnchorMarker(anchor, out var marker) ? Middle(marker) : default;

    /// <summary>
    /// Markers in the world work out their screen position themselves, while those on a canvas need
    /// the centre of their rectangle converted.
    /// </summary>
    static Vector2 Middle(AnchorMarker marker) => marker.space == AnchorReplicationSpace.World
        ? marker.GetAnchorPositionSS() : RectTransform.Of(marker.Object) is var area ? area.ToScreen(area.Rect.Center) : default;

    /// <summary>
    /// Needs a loaded environment with a camera. The depth is dropped, because the pointer has only
    /// two coordinates.
    /// </summary>
    static Vector2 OnScreen(Vector3 place) => EnvironmentManager.Instance!.environmentCamera!.WorldToScreen(place) is var seen ? new(seen.X, seen.Y) : default;
}
