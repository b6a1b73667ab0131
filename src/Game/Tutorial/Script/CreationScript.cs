/*
 * Lists the steps that guide the player through creating a Korvu, from its reveal through its
 * traits and powers to the choice of a discipline. Each scene alternates between waiting for the
 * player and explaining with input blocked. The steps come from ScriptSteps and take effect in the
 * listed order.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Instructions.SetObjectActiveInstruction.AvailableObjects;
using static Korvu.Game.Tutorial.Instructions.WaitForKorvCreationTypes;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.ScriptSteps;

namespace Korvu.Game.Tutorial.Script;

/// <summary>The tutorial stage in which the player creates the first Korvu.</summary>
static class CreationScript
{
    /// <summary>
    /// Each read builds a new list with new steps. Every block of input needs a later unblock, or
    /// the player is stuck at the next wait. A button that is hidden during an explanation must be
    /// shown again before the player needs it to go on. In the last scene clicks return before the
    /// second explanation, and keys only after it.
    /// </summary>
    public static List<InstructionSet> Scenes =>
    [
        Scene("Something at the door",
            new BlockInputInstruction(),
            FadeIn(0.6f),
            Say(LocIDs.Tut_Dialogue_Torvik_Korv_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Korv_Intro_2),
            Say(LocIDs.Tut_Dialogue_Torvik_Korv_Intro_3),
            new UnblockInputInstruction(),
            WaitFor(KorvuRevealed),
            new BlockInputInstruction(),
            Pause(1.4f),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Korv_Revealed_1, KorvCreationAnchors.Traits, Up),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Korv_Revealed_2, KorvCreationAnchors.Traits, Up),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Trait_Cards_1, KorvCreationAnchors.Traits, Up),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Trait_Cards_2, KorvCreationAnchors.Traits, Up),
            new UnblockInputInstruction()),
        Scene("What it brings along",
            WaitFor(KorvTraitsViewed),
            new BlockInputInstruction(),
            HideButton(PowersPageNextButton),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Korv_Powers_1, KorvCreationAnchors.Powers, Right),
            ShowButton(PowersPageNextButton),
            new UnblockInputInstruction()),
        Scene("What it learns",
            WaitFor(KorvPowersViewed),
            new BlockInputInstruction(),
            HideButton(DisciplineSelectNextButton),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Discipline_Cards_2, KorvCreationAnchors.DisciplineButton, Left),
            new UnblockClicksButNotKeysInstruction(),
            PointAndExplain(LocIDs.Tut_Dialogue_Torvik_Discipline_Cards_4, KorvCreationAnchors.DisciplineButton, Left),
            ShowButton(DisciplineSelectNextButton),
            new UnblockInputInstruction(),
            new WaitForDisciplineSelection()),
    ];
}
