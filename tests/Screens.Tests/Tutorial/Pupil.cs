/*
 * Plays the tutorial through pointer and key input. Learn loops until its end condition holds:
 * FindStep looks at what the world shows and returns the name of a lesson with the act that obeys
 * it, and Learn runs that act through Hands, or rests when there is none. Heard carries the last
 * name from pass to pass; it decides whether a lesson is new and whether an extra Enter is due.
 * Fidget stands apart from the loop, and a caller can run it from onLesson to disturb a lesson
 * before it is obeyed.
 */
using System.Diagnostics;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tests.UI;
using Korvu.Game.Tutorial;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Game.UI.Alerts;

namespace Korvu.Screens.Tests.Tutorial;

/// <summary>A new player, who does what he is told, with pointer and keys.</summary>
/// <param name="turnsPages">The key that he strikes when he has read enough; without one he taps.</param>
sealed class Pupil(World world, Hands hands, Key? turnsPages = null)
{
    /// <summary>
    /// Learn gives up when both limits are passed: 60 seconds and 3000 passes of its loop since the
    /// last new lesson. After 3000 quick passes in 10 seconds it still goes on.
    /// </summary>
    const float Patience = 60;
    const int LongWait = 3000;

    static bool HasArrived =>
        GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && FTUEService.HasCompletedFTUE;

    /// <summary>Where nothing answers.</summary>
    Vector2 Beside => world.Screen.Size * new Vector2(0.55f, 0.93f);

    /// <summary>
    /// Needs the screen of a match, so FindStep reads it inside the act that drags a card and not
    /// earlier.
    /// </summary>
    static Vector2 Board => Hands.OnTable(GameplayService.gameplayUIManager!.playerBoard.Position);

    /// <summary>What he was told last.</summary>
    public string Heard { get; private set; } = "the start";

    /// <summary>Goes through the tutorial, all of it unless something else ends it.</summary>
    /// <param name="onLesson">Hears of everything that he is told, before he does it.</param>
    public void Learn(Action<string>? onLesson = null, Func<bool>? isOver = null)
    {
        var (since, frames) = (Stopwatch.StartNew(), 0);
        while (!(isOver?.Invoke() ?? HasArrived))
        {
            // Name and act come together or not at all. The same lesson is found again until the
            // game moves on, and its act is then repeated.
            var (lesson, act) = FindStep();
            if (lesson is null)
            {
                hands.Rest();
                // The server has a clock of its own.
                Thread.Sleep(1);
            }
            else
            {
                // A repeated name neither calls onLesson nor restarts the clock, so a lesson that
                // is obeyed in vain runs into the limits.
                if (lesson != Heard)
                {
                    (Heard, since, frames) = (lesson, Stopwatch.StartNew(), 0);
                    // The act was chosen before this call and is not chosen anew afterwards, even
                    // if onLesson changes what is shown.
                    onLesson?.Invoke(lesson);
                }
                act!();
            }
            // A busy machine is no reason to give up.
            if (++frames > LongWait && since.Elapsed.TotalSeconds > Patience)
                throw new TimeoutException($"Nothing comes after '{Heard}' in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start")}.");
        }
    }

    public void Watch(float seconds) => hands.Rest(seconds);

    /// <summary>
    /// Does everything that he is not told: plays too early, attacks the wrong one, ends his turn, presses what there
    /// is.
    /// </summary>
    public void Fidget()
    {
        hands.Tap(Beside);
        hands.Tap(Beside);
        // Without a started match the two taps are all, since the rest needs the match screen and
        // the current player.
        if (GameplayService.gameplayUIManager is not { } screen || !GameplayService.gameState.gameStarted)
            return;
        var (own, floor, enemy) =
            (GameplayService.gameState.currentPlayer!, world.Screen.Size * new Vector2(0.4f, 0.05f),
                Hands.OnTable(screen.opponentPlinthTarget.Object.Position));
        hands.Tap(Middle(MatchAnchors.EndTurnButton));
        // ToArray keeps the hand as it is now, because a drag may play a card and change the list
        // during the loop.
        foreach (var card in own.HandCards.OfType<CardView>().ToArray())
        {
            hands.Drag(Hands.OnTable(card.Object.Position), floor);
            hands.Drag(Hands.OnTable(card.Object.Position), enemy);
        }
        foreach (var fighter in own.BoardCards.OfType<BoardCreature>().Append(screen.playerPlinthTarget)
            .Append(screen.playerPowerHolder).ToArray())
        {
            // The fighters were listed before the loop, so one of them may be gone when its turn
            // comes.
            if (!fighter.IsAlive())
                continue;
            var place = Hands.OnTable(fighter.Object.Position);
            hands.Tap(place);
            hands.Drag(place, floor);
            hands.Drag(place, enemy);
            for (var i = 0; i < 10; i++)
                hands.Hold(place, true);
            hands.Tap(Beside);
        }
    }

    (string? Name, Action? Do) FindStep()
    {
        // The first match wins, so the order counts: entering a name comes before speech, speech
        // before arrows, and arrows before callouts. While the table is busy there is no step,
        // whatever is shown.
        if (!Table.IsIdle)
            return default;
        if (Find<PNL_TextInputPopup>() is not null || Find<PNL_AccountCreation>() is not null)
            return ("name", () => Write("Momo"));
        // The name is the text's ID without its first four characters:
        // Tut_Dialogue_Torvik_Korv_Intro_1 becomes Dialogue_Torvik_Korv_Intro_1.
        if (Find<PNL_DialoguePopup>() is { } speaker)
            return (FTUEIDFinder.GetFTUEID(speaker.DialogueText.AssignedLocID)!["Tut_".Length..], GoOn);
        if (world.FindAll<WSArrowOverlay>().FirstOrDefault(static arrow => arrow.continueSource is not null) is { } way)
            return ("attack-" + way.continueSource!.GetType().Name, () =>
                hands.Drag(Hands.OnTable(way.From), Hands.OnTable(way.To)));
        var shown = world.FindAll<UIOverlay>()
            .Where(static overlay => overlay is { continueSource: not null, FollowedMarker: not null }).ToList();
        // A paw may come with a callout. The paw then decides the act, and the callout gives the
        // name. The spot is fixed here, before onLesson runs.
        if (shown.OfType<SSArrowOverlay>().FirstOrDefault() is { } paw)
        {
            var at = Middle(paw.FollowedMarker!);
            return (Describe(shown, paw), paw.continueSource is CardPlayedContinueSource ? () =>
                hands.Drag(at, Board) : () => hands.Tap(at));
        }
        // Without a paw, a callout waits either for an attack, which he must carry out, or for a
        // sign that he has read it.
        if (shown.OfType<CalloutOverlay>().FirstOrDefault() is { } callout)
            return (Describe(shown, callout), callout.continueSource is FighterAttackContinueSource
                ? AttackWithWhoeverGlows : GoOn);
        if (Find<KorvCreation_DisciplineSelection>() is not null)
            return ("discipline", () => hands.Press(Key.Enter));
        // A page that has no creature yet falls through to the checks below.
        if (Find<KorvCreation_Appearance>() is { HasCreature: true } page)
            return page.IsNamed ? ("next", () => hands.Press(Key.Enter))
                : ("reveal", () => hands.Tap(world.Screen.Size / 2));
        // An Enter too many, when the menu has come and nobody speaks yet.
        if (Heard == "discipline" && Find<PNL_MainMenu>() is not null)
            return (Heard, () => hands.Press(Key.Enter));
        // Learn rests on this, and the pass still counts towards its limit.
        return default;
    }

    /// <summary>
    /// A callout in the list gives the name even when the main overlay is an arrow. Without one the
    /// type name serves, such as SSArrowOverlay.
    /// </summary>
    static string Describe(List<UIOverlay> shown, UIOverlay main) =>
        shown.OfType<CalloutOverlay>().FirstOrDefault() is { } callout
        ? FTUEIDFinder.GetFTUEID(((UILocLabelBase)callout.displayText).AssignedLocID)!["Tut_".Length..]
        : main.GetType().Name;

    void GoOn()
    {
        if (turnsPages is { } key)
            hands.Press(key);
        else
            hands.Tap(Beside);
    }

    /// <summary>
    /// Takes the first own creature that is alive and that CardPlayable accepts. With none he
    /// rests, and Learn comes back here while the callout stays.
    /// </summary>
    void AttackWithWhoeverGlows()
    {
        // Whoever fidgets may have won already.
        if (GameplayService.gameplayUIManager?.opponentPlinthTarget is { } master
            && GameplayService.gameState.currentPlayer is { } own
            && own.BoardCards.OfType<BoardCreature>()
                .FirstOrDefault(static fighter => fighter.IsAlive() && fighter.CardPlayable(true)) is { } ready)
            hands.Drag(Hands.OnTable(ready.Object.Position), Hands.OnTable(master.Object.Position));
        else
            hands.Rest();
    }

    /// <summary>
    /// Waits up to 40 rounds, at least 200 milliseconds of sleep in all, for the account panel to
    /// close. If it stays open, FindStep finds the same step and the name is written again.
    /// </summary>
    void Write(string text)
    {
        hands.Write(text);
        hands.Press(Key.Enter);
        // The server has to hear of it.
        for (var i = 0; i < 40 && Find<PNL_AccountCreation>() is not null; i++)
        {
            hands.Rest();
            Thread.Sleep(5);
        }
    }

    /// <summary>
    /// A UIPanel counts only in the state "On"; components of other types count as soon as the
    /// world finds them.
    /// </summary>
    T? Find<T>() where T : Component => world.FindAll<T>()
        .FirstOrDefault(static found => found is not Quorvell.UIPanels.UIPanel { CurrentState: not "On" });

    /// <summary>
    /// An anchor that is not registered gives (0, 0) instead of an error.
    /// </summary>
    static Vector2 Middle(OverlayAnchor anchor) =>
        AnchorRegistry.TryGetAnchorMarker(anchor, out var marker) ? Middle(marker) : default;

    static Vector2 Middle(AnchorMarker marker) => marker.space == AnchorReplicationSpace.World
        ? marker.GetAnchorPositionSS() : Hands.MiddleOf(marker.Object);
}
