/*
 * Lists the opening steps of the tutorial: a greeting in the dark, the entry of a name, a first
 * look at the player's Kavomari and the challenge to a match.
 */
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Script.ScriptSteps;

namespace Korvu.Game.Tutorial.Script;

/// <summary>The first stage of the tutorial, in which the player enters a name and meets the teacher Torvik.</summary>
static class IntroScript
{
    /// <summary>
    /// The fade of zero seconds makes the screen black before the first line is spoken. The
    /// animation does not hold up the script, so the next line is spoken while it plays.
    /// </summary>
    public static List<InstructionSet> Scenes =>
    [
        Scene("A visitor",
            FadeOut(seconds: 0),
            Say(LocIDs.Tut_Dialogue_Torvik_Intro),
            FadeIn(seconds: 0.8f),
            Say(LocIDs.Tut_Name_Entry),
            new CreateAccountInstruction(),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_2),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_3)),
        Scene("Somebody to fight for you",
            MoveKorvuToCamera(seconds: 0.8f),
            Say(LocIDs.Tut_Dialogue_Your_Kavomari_1),
            WithoutWaiting(PlayAnimation(KorvuAnimationType.Emote)),
            Say(LocIDs.Tut_Dialogue_Your_Kavomari_2),
            MoveKorvuToPlinth(seconds: 0.6f)),
        Scene("The challenge",
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_2)),
    ];
}
