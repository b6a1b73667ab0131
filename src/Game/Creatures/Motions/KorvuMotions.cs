using Korvu.Engine.Animation;
using static Korvu.Game.Creatures.KorvuAnimationController;
using static Korvu.Records.GameEnums.KorvuAnimationType;

namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// The states of a creature's animator, the transitions between them, and additional movements of the face.
/// </summary>
public static class KorvuMotions
{
    /// <summary>A bone with this scale is too small to be visible.</summary>
    public const float HiddenScale = 0.001f;

    /// <summary>The bones that swing when the creature moves, parents before children.</summary>
    public static readonly string[] SwingingBones =
    [
        "RightEar", "LeftEar", "RightEarTip", "LeftEarTip", "RightEarFlop", "LeftEarFlop", "HatTip", "HatTail",
        "Tail", "TailMid", "TailTip", "RightSash", "LeftSash", "RightWing", "LeftWing",
    ];

    public static AnimatorController Controller { get; } = Create();

    static AnimatorController Create()
    {
        var controller = new AnimatorController();
        foreach (var kind in Enum.GetValues<KorvuAnimationType>().Where(kind => kind != None))
            controller.DeclareUnusedParameters(kind + TriggerPrefix);
        controller.DeclareUnusedParameters(UniqueSubStateIDPrefix, RandomSubStateIDPrefix, PatStateActive);
        var body = controller.AddLayer("Body");
        var idle = AddState(BasicIdle, Clips.Idle, Idle);
        AddIdleVariants();

        AddAction(DrawCard, Clips.DrawCard);
        AddAction(Emote, Clips.Emote, moods: [(0.12f, Mood.Joy), (1.3f, Mood.None)]);
        AddAction(HardHit, Clips.HardHit, blend: 0.02f,
            moods: [(0, Mood.Hurt), (0.9f, Mood.None)], landingTimes: [0.02f, 0.4f]);
        AddAction(TraitReveal, Clips.Reveal);
        AddAction(FTUETraitReveal, Clips.Reveal);
        AddAction(Attack_Bark, Clips.Bark,
            moods: [(0, Mood.Effort), (0.28f, Mood.Shouting), (0.45f, Mood.Effort),
                (0.55f, Mood.Shouting), (0.8f, Mood.None)]);
        AddAction(Attack_Bite, Clips.Bite,
            moods: [(0, Mood.Effort), (0.2f, Mood.Shouting), (0.45f, Mood.Effort), (0.85f, Mood.None)],
            landingTimes: [0.3f, 0.48f]);
        AddAction(Attack_Paw, Clips.Paw,
            moods: [(0, Mood.Effort), (0.33f, Mood.Shouting), (0.7f, Mood.None)], landingTimes: [0.38f]);
        AddAction(Attack_Tail, Clips.Tail, moods: [(0, Mood.Effort), (0.95f, Mood.None)], landingTimes: [0.72f]);
        AddAction(Attack_Howl, Clips.Howl, moods: [(0.6f, Mood.Singing), (1.75f, Mood.None)]);
        for (var i = 0; i < Clips.SoftHits.Length; i++)
            AddAction(SoftHit, Clips.SoftHits[i], i, blend: 0.02f, moods: [(0, Mood.Hurt), (0.36f, Mood.None)]);
        EnterOnTrigger(WithMoodsAndDust(AddState(Victory.ToString(), Clips.Victory, Victory), [(0, Mood.Joy)],
            [0.68f, 1.28f]), Victory);
        EnterOnTrigger(AddState(Sitting.ToString(), Clips.Sitting, Sitting), Sitting);
        EnterOnTrigger(
            WithMoodsAndDust(AddState("Defeat", Clips.Defeat, Defeat), [(0, Mood.Hurt), (0.45f, Mood.Sad)]), Defeat)
            .AddTransition(WithMoodsAndDust(body.AddState("Sobbing", Clips.Sobbing), [(0, Mood.Sad)])).AfterClip();

        // The pose before a match is either a bow or a fighting stance.
        var ready = body.AddState("Ready", Clips.Ready);
        EnterOnTrigger(AddState("PreBattle 0", Clips.Bow, PreBattle), PreBattle, 0)
            .AddTransition(ready, 0.25f).AfterClip();
        EnterOnTrigger(AddState("PreBattle 1", Clips.Ready, PreBattle, 1), PreBattle, 1);

        AddAction(PreBattleTransition, Clips.Arrive, 0, blend: 0, landingTimes: [0.34f]);
        AddAction(PreBattleTransition, Clips.Arrive, 1, blend: 0, landingTimes: [0.34f]);

        var patEntry = EnterOnTrigger(
            WithMoodsAndDust(AddState(PatEntry, Clips.PatEntry, Pat), [(0.2f, Mood.Joy)]), Pat);
        var patted = WithMoodsAndDust(body.AddState("Patted", Clips.Patted), [(0, Mood.Joy)]);
        patEntry.AddTransition(patted).AfterClip();
        patted.AddTransition(idle, 0.3f).When(PatStateActive, false);

        AddOverlays(controller);
        return controller;

        AnimatorState AddState(string name, AnimationClip clip, KorvuAnimationType kind, int id = 0) =>
            body.AddState(name, clip)
                .AddBehaviour<Ani_UpdateCurrentState>(behaviour => (behaviour.state, behaviour.stateID) = (kind, id));

        AnimatorState EnterOnTrigger(AnimatorState state, KorvuAnimationType kind,
            int? variant = null, float blend = 0.1f)
        {
            var transition = body.AnyState.AddTransition(state, blend).OnTrigger(kind + TriggerPrefix);
            if (variant is { } id)
                transition.When(UniqueSubStateIDPrefix, id);
            return state;
        }

        void AddAction(KorvuAnimationType kind, AnimationClip clip, int? variant = null, float blend = 0.1f,
            (float, Mood)[]? moods = null, float[]? landingTimes = null) =>
            EnterOnTrigger(
                WithMoodsAndDust(AddState(kind + (variant is null ? "" : " " + variant), clip, kind, variant ?? 0),
                    moods, landingTimes),
                kind, variant, blend).AddTransition(idle, 0.25f).AfterClip();

        // The face changes its mood, and landing feet raise dust. All times are in seconds.
        static AnimatorState WithMoodsAndDust(
            AnimatorState state, (float, Mood)[]? moods, float[]? landingTimes = null) =>
            moods is null && landingTimes is null ? state
            : state.AddBehaviour<Ani_MoodsAndDust>(behaviour => (behaviour.Moods, behaviour.LandingTimes) =
                (moods ?? [], landingTimes ?? []));

        void AddIdleVariants()
        {
            // When the animator enters this state, it chooses variant 1, 2 or 3. During a match, the calm variant 5
            // replaces 2 and 3.
            var choice = AddState("Idle Choice", Clips.Idle, Idle)
                .AddBehaviour<Ani_SetRandomSubStateChance>(behaviour =>
                    behaviour.allSubStateChances = [new(1, 39), new(2, 69), new(3, 100)]);
            body.AnyState.AddTransition(choice).OnTrigger(Idle + TriggerPrefix);
            idle.AddTransition(choice, 0).AfterClip(2);
            (int, AnimationClip, (float, Mood)[]?)[] variants =
            [
                (1, Clips.LookAround, null),
                (2, Clips.Stretching, [(0.6f, Mood.Singing), (2, Mood.None)]),
                (3, Clips.Shadowboxing, [(0.2f, Mood.Effort), (1.6f, Mood.None)]),
                (5, Clips.EarFlick, null),
            ];
            foreach (var (id, clip, moods) in variants)
            {
                var variant = WithMoodsAndDust(AddState("Idle " + id, clip, Idle, id), moods);
                choice.AddTransition(variant, 0.2f).When(RandomSubStateIDPrefix, id);
                variant.AddTransition(idle, 0.25f).AfterClip();
            }
            choice.AddTransition(idle, 0).AfterClip(0.5f);
        }
    }

    static void AddOverlays(AnimatorController controller)
    {
        AddOverlay(KorvuTraitAnimationOverlays.Smirk, new AnimationClip("Smirk", 3, loops: true)
            .Rotate("Mouth", (0, new(0, 0, 5)), (1.5f, new(0, 0, 9)), (3, new(0, 0, 5)))
            .Rotate("RightBrow", (0, new(0, 0, 10)))
            .Move("RightBrow", (0, new(0, 0.03f, 0))));
        AddOverlay(KorvuTraitAnimationOverlays.CrossEyed, new AnimationClip("Cross-eyed", 3.4f, loops: true)
            .MovePupil("Right", (0, default), (1, new(0, 0.02f)), (1.8f, new(0.03f, -0.015f)), (3.4f, default))
            .MovePupil("Left", (0, default), (0.7f, new(0, -0.02f)), (2.2f, new(0.025f, 0.02f)), (3.4f, default)));
        AddOverlay(KorvuTraitAnimationOverlays.Growl, new AnimationClip("Growl", 0.24f, loops: true)
            .Rotate("Mouth", (0, new(0, 0, -1.5f)), (0.12f, new(0, 0, 1.5f)), (0.24f, new(0, 0, -1.5f)))
            .TurnBoth("Brow", 1, (0, new(0, 0, 14))));
        AddOverlay(KorvuTraitAnimationOverlays.LookUp, new AnimationClip("Look up", 4, loops: true)
            .MovePupil("Right", (0, default), (1, new(0, 0.015f)), (3, new(0, 0.015f)), (4, default))
            .MovePupil("Left", (0, default), (1, new(0, 0.015f)), (3, new(0, 0.015f)), (4, default)));
        AddOverlay(KorvuTraitAnimationOverlays.TongueOut, new AnimationClip("Panting", 0.5f, loops: true)
            .Rotate("Tongue", (0, new(-5, 0, 0)), (0.25f, new(9, 0, 0)), (0.5f, new(-5, 0, 0)))
            .Scale("Tongue", (0, new(1)), (0.25f, new(1, 1.08f, 1)), (0.5f, new(1))));
        AddOverlay(KorvuTraitAnimationOverlays.Wink, new AnimationClip("Wink", 5, loops: true)
            .Move("RightBrow", (0, default), (4, default), (4.2f, new(0, 0.05f, 0)),
                (4.7f, new(0, 0.05f, 0)), (5, default))
            .Rotate("Head", (0, default), (4, default), (4.2f, new(0, 0, 6)), (4.7f, new(0, 0, 6)), (5, default)));
        AddOverlay(KorvuTraitAnimationOverlays.ClosedMouth,
            new AnimationClip("Closed mouth", 1).Scale("Mouth", (0, new(0.94f, 0.94f, 1))));
        AddOverlay(KorvuTraitAnimationOverlays.Classic, new AnimationClip("Classic", 2.4f, loops: true)
            .Scale("Mouth", (0, new(1)), (1.2f, new(1.05f, 1.04f, 1)), (2.4f, new(1))));
        // Returns the swinging bones to their neutral pose in each frame, before SpringBones moves them.
        controller.AddLayer("Loose", additive: true)
            .AddState("At rest",
                SwingingBones.Aggregate(new AnimationClip("At rest", 1),
                    (clip, bone) => clip.Rotate(bone, (0, default))));

        void AddOverlay(KorvuTraitAnimationOverlays kind, AnimationClip clip)
        {
            var layer = controller.AddLayer(kind.ToString(), additive: true);
            var (off, on) = (layer.AddState("Off"), layer.AddState("On", clip));
            off.AddTransition(on, 0.2f).When(kind + SwitchPrefix, true);
            on.AddTransition(off, 0.2f).When(kind + SwitchPrefix, false);
        }
    }
}
