/*
 * Lists the steps of a tour through the main menu: a welcome, a chest as a present, the buttons
 * for decks and Kavomaris, and finally the game modes. Each stop pairs a highlight with a callout
 * on the same anchor.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.ScriptSteps;

namespace Korvu.Game.Tutorial.Script;

static class MenuScript
{
    /// <summary>
    /// Input is blocked in the first scene and stays blocked across the following ones. Clicks
    /// return before the last callout, and full input after it, so the last scene must stay at the
    /// end. The chest is awarded before the steps that point at it.
    /// </summary>
    public static List<InstructionSet> Scenes =>
    [
        Scene("Make yourself at home",
            new BlockInputInstruction(),
            FadeIn(seconds: 0.6f),
            Say(LocIDs.Tut_Dialogue_Torvik_Menu_Landing_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Menu_Landing_2)),
        Scene("A present",
            new AwardFTUEChest(),
            Highlight(MainMenuAnchors.FirstChest),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Menu_ChestReward_1, MainMenuAnchors.FirstChest, Down)),
        Scene("Where things are",
            Highlight(MainMenuAnchors.DecksNavButton),
            PointAndExplain(LocIDs.Tut_Menu_Decks, MainMenuAnchors.DecksNavButton, Down),
            Highlight(MainMenuAnchors.KavomariNavButton),
            PointAndExplain(LocIDs.Tut_Menu_Kavomaris, MainMenuAnchors.KavomariNavButton, Down)),
        Scene("What to do next",
            Highlight(MainMenuAnchors.GameModesWindow),
            PointAndExplain(LocIDs.Tut_Menu_Play_Modes, MainMenuAnchors.GameModesWindow, Right),
            new UnblockClicksButNotKeysInstruction(),
            PointAndExplain(LocIDs.Tut_Menu_PatKavomari, MainMenuAnchors.Kavomari, Left),
            new UnblockInputInstruction()),
    ];
}
