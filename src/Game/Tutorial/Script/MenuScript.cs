using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.Cues;

namespace Korvu.Game.Tutorial.Script;

/// <summary>A short tour of the menus.</summary>
static class MenuScript
{
    public static List<InstructionSet> Scenes =>
    [
        Scene("Make yourself at home",
            new BlockInputInstruction(),
            Light(0.6f),
            Say(LocIDs.Tut_Dialogue_Torvik_Menu_Landing_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Menu_Landing_2)),
        Scene("A present",
            new AwardFTUEChest(),
            Spotlight(MainMenuAnchors.FirstChest),
            Tell(LocIDs.Tut_Dialogue_Torvik_Menu_ChestReward_1, MainMenuAnchors.FirstChest, Down)),
        Scene("Where things are",
            Spotlight(MainMenuAnchors.DecksNavButton),
            Tell(LocIDs.Tut_Menu_Decks, MainMenuAnchors.DecksNavButton, Down),
            Spotlight(MainMenuAnchors.KavomariNavButton),
            Tell(LocIDs.Tut_Menu_Kavomaris, MainMenuAnchors.KavomariNavButton, Down)),
        Scene("What to do next",
            Spotlight(MainMenuAnchors.GameModesWindow),
            Tell(LocIDs.Tut_Menu_Play_Modes, MainMenuAnchors.GameModesWindow, Right),
            new LetClicksThroughInstruction(),
            Tell(LocIDs.Tut_Menu_PatKavomari, MainMenuAnchors.Kavomari, Left),
            new UnblockInputInstruction()),
    ];
}
