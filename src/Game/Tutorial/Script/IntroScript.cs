using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Script.Cues;

namespace Korvu.Game.Tutorial.Script;

/// <summary>The opening scene: a dark dojo in which somebody is snoring.</summary>
static class IntroScript
{
    public static List<InstructionSet> Scenes =>
    [
        Scene("A visitor",
            Dark(0),
            Say(LocIDs.Tut_Dialogue_Torvik_Intro),
            Light(0.8f),
            Say(LocIDs.Tut_Name_Entry),
            new CreateAccountInstruction(),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_2),
            Say(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_3)),
        Scene("Somebody to fight for you",
            StepForward(0.8f),
            Say(LocIDs.Tut_Dialogue_Your_Kavomari_1),
            Meanwhile(Act(KorvuAnimationType.Emote)),
            Say(LocIDs.Tut_Dialogue_Your_Kavomari_2),
            StepBack(0.6f)),
        Scene("The challenge",
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_2)),
    ];
}
