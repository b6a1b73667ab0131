using Korvu.Engine.Animation;
using static Korvu.Game.Creatures.KorvuAnimationController;
using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.KorvuAnimationType;

namespace Korvu.Game.Creatures.Motions;

/// <summary>What leads a creature from one motion to the next, and the expressions that lie over them.</summary>
public static class KorvuMotions
{
    /// <summary>The size at which what does not show just now is kept.</summary>
    public const float HiddenScale = 0.001f;

    /// <summary>The bones that swing by themselves, parents first.</summary>
    public static readonly string[] Loose =
    [
        "RightEar", "LeftEar", "RightEarTip", "LeftEarTip", "RightEarFlop", "LeftEarFlop", "HatTip", "HatTail", "Tail", "TailMid", "TailTip",
            "RightSash", "LeftSash", "RightWing", "LeftWing",
    ];

    public static AnimatorController Controller { get; } = Create();

    static AnimatorController Create()
    {
        var controller = new AnimatorController();
        foreach (var kind in Enum.GetValues<KorvuAnimationType>().Where(kind => kind != None))
            controller.Declare(kind + TriggerPrefix);
        controller.Declare(UniqueSubStateIDPrefix, RandomSubStateIDPrefix, PatStateActive);
        var body = controller.AddLayer("Body");
        var idle = State(BasicIdle, Clips.Idle, Idle);
        body.AnyState.To(idle).OnTrigger(Idle + TriggerPrefix);
        AddIdleVariants();

        Once(DrawCard, Clips.DrawCard);
        Once(Emote, Clips.Emote);
        Once(HardHit, Clips.HardHit, blend: 0.04f);
        Once(TraitReveal, Clips.Reveal);
        Once(FTUETraitReveal, Clips.Reveal);
        Once(Attack_Bark, Clips.Bark);
        Once(Attack_Bite, Clips.Bite);
        Once(Attack_Paw, Clips.Paw);
        Once(Attack_Tail, Clips.Tail);
        Once(Attack_Howl, Clips.Howl);
        for (var i = 0; i < Clips.SoftHits.Length; i++)
            Once(SoftHit, Clips.SoftHits[i], i, blend: 0.04f);
        Loop(Victory, Clips.Victory);
        Loop(Sitting, Clips.Sitting);
        Enter(State("Defeat", Clips.Defeat, Defeat), Defeat).To(body.AddState("Sobbing", Clips.Sobbing)).After();

        // The poses between which the screen before a match chooses: a bow, or paws up.
        var ready = body.AddState("Ready", Clips.Ready);
        Enter(State("PreBattle 0", Clips.Bow, PreBattle), PreBattle, 0).To(ready, 0.25f).After();
        Enter(State("PreBattle 1", Clips.Ready, PreBattle, 1), PreBattle, 1);
        Once(PreBattleTransition, Clips.Arrive, 0, blend: 0);
        Once(PreBattleTransition, Clips.Arrive, 1, blend: 0);

        var entry = Enter(State(PatEntry, Clips.PatEntry, Pat), Pat);
        var patted = body.AddState("Patted", Clips.Patted);
        entry.To(patted).After();
        patted.To(idle, 0.3f).When(PatStateActive, false);

        AddOverlays(controller);
        return controller;

        AnimatorState State(string name, Clip clip, KorvuAnimationType kind, int id = 0) =>
            body.AddState(name, clip).With<Ani_UpdateCurrentState>(report => (report.state, report.stateID) = (kind, id));

        AnimatorState Enter(AnimatorState state, KorvuAnimationType kind, int? variant = null, float blend = 0.1f)
        {
            var way = body.AnyState.To(state, blend).OnTrigger(kind + TriggerPrefix);
            if (variant is { } id)
                way.When(UniqueSubStateIDPrefix, id);
            return state;
        }

        void Once(KorvuAnimationType kind, Clip clip, int? variant = null, float blend = 0.1f) =>
            Enter(State(kind + (variant is null ? "" : " " + variant), clip, kind, variant ?? 0), kind, variant, blend).To(idle, 0.25f).After();

        void Loop(KorvuAnimationType kind, Clip clip) => Enter(State(kind.ToString(), clip, kind), kind);

        void AddIdleVariants()
        {
            // A moment of the idle motion in which chance decides what comes next.
            var choice = body.AddState("Idle Choice", Clips.Idle).With<Ani_SetRandomSubStateChance>(chance =>
                chance.allSubStateChances = [new(1, 39), new(2, 69), new(3, 100)]);
            idle.To(choice, 0).After(2);
            foreach (var (id, clip) in (ReadOnlySpan<(int, Clip)>)[(1, Clips.LookAround), (2, Clips.Stretching), (3, Clips.Shadowboxing),
                (5, Clips.EarFlick)])
            {
                var variant = State("Idle " + id, clip, Idle, id);
                choice.To(variant, 0.2f).When(RandomSubStateIDPrefix, id);
                variant.To(idle, 0.25f).After();
            }
            choice.To(idle, 0).After(0.5f);
        }
    }

    static void AddOverlays(AnimatorController controller)
    {
        Overlay(KorvuTraitAnimationOverlays.Smirk, new Clip("Smirk", 3, loops: true)
            .Turn("Mouth", (0, new(0, 0, 5)), (1.5f, new(0, 0, 9)), (3, new(0, 0, 5))).Turn("RightBrow", (0, new(0, 0, 10)))
            .Move("RightBrow", (0, new(0, 0.03f, 0))));
        Overlay(KorvuTraitAnimationOverlays.CrossEyed, new Clip("Cross-eyed", 3.4f, loops: true)
            .Move("RightPupil", (0, default), (1, new(-0.01f, 0.02f, 0)), (1.8f, new(0.03f, -0.015f, 0)), (3.4f, default))
            .Move("LeftPupil", (0, default), (0.7f, new(0.01f, -0.02f, 0)), (2.2f, new(-0.025f, 0.02f, 0)), (3.4f, default)));
        Overlay(KorvuTraitAnimationOverlays.Growl, new Clip("Growl", 0.24f, loops: true)
            .Turn("Mouth", (0, new(0, 0, -1.5f)), (0.12f, new(0, 0, 1.5f)), (0.24f, new(0, 0, -1.5f))).Both("Brow", 1, (0, new(0, 0, 14))));
        Overlay(KorvuTraitAnimationOverlays.LookUp, new Clip("Look up", 4, loops: true)
            .Move("RightPupil", (0, default), (1, new(0, 0.022f, 0)), (3, new(0, 0.022f, 0)), (4, default))
            .Move("LeftPupil", (0, default), (1, new(0, 0.022f, 0)), (3, new(0, 0.022f, 0)), (4, default)));
        Overlay(KorvuTraitAnimationOverlays.TongueOut, new Clip("Panting", 0.5f, loops: true)
            .Turn("Tongue", (0, new(-5, 0, 0)), (0.25f, new(9, 0, 0)), (0.5f, new(-5, 0, 0)))
            .Stretch("Tongue", (0, new(1)), (0.25f, new(1, 1.08f, 1)), (0.5f, new(1))));
        Overlay(KorvuTraitAnimationOverlays.Wink, new Clip("Wink", 5, loops: true)
            .Move("RightBrow", (0, default), (4, default), (4.2f, new(0, 0.05f, 0)), (4.7f, new(0, 0.05f, 0)), (5, default))
            .Turn("Head", (0, default), (4, default), (4.2f, new(0, 0, 6)), (4.7f, new(0, 0, 6)), (5, default)));
        Overlay(KorvuTraitAnimationOverlays.ClosedMouth, new Clip("Closed mouth", 1).Stretch("Mouth", (0, new(0.94f, 0.94f, 1))));
        Overlay(KorvuTraitAnimationOverlays.Classic, new Clip("Classic", 2.4f, loops: true)
            .Stretch("Mouth", (0, new(1)), (1.2f, new(1.05f, 1.04f, 1)), (2.4f, new(1))));
        // What hangs has to come back to its place each frame before it can swing.
        controller.AddLayer("Loose", additive: true)
            .AddState("At rest", Loose.Aggregate(new Clip("At rest", 1), (clip, bone) => clip.Turn(bone, (0, default))));

        void Overlay(KorvuTraitAnimationOverlays kind, Clip clip)
        {
            var layer = controller.AddLayer(kind.ToString(), additive: true);
            var (off, on) = (layer.AddState("Off"), layer.AddState("On", clip));
            off.To(on, 0.2f).When(kind + SwitchPrefix, true);
            on.To(off, 0.2f).When(kind + SwitchPrefix, false);
        }
    }
}
