/*
 * Builds the animator controller for a Korvu once, when the class is first used. Create declares
 * the parameters, fills the body layer and then calls AddOverlays, which stacks additive layers on
 * top. In the body layer an action starts through an any-state transition that waits for the
 * trigger of its kind and, where the kind has variants, for a matching sub-state ID. Actions made
 * by AddActionThenIdle fall back to idle after their clip, while states such as victory and
 * sitting hold until another trigger arrives.
 */
using Korvu.Engine.Animation;
using static Korvu.Game.Creatures.KorvuAnimationController;
using static Korvu.Records.GameEnums.KorvuAnimationType;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Defines the states of a Korvu's animator and the transitions between them.</summary>
public static class KorvuMotions
{
    public const float HiddenBoneScale = 0.001f;

    /// <summary>Parents must come before their children.</summary>
    public static readonly string[] SwingingBones =
    [
        "RightEar", "LeftEar", "RightEarTip", "LeftEarTip", "RightEarFlop", "LeftEarFlop", "HatTip", "HatTail",
        "Tail", "TailMid", "TailTip", "RightSash", "LeftSash", "RightWing", "LeftWing",
    ];

    /// <summary>
    /// Static initialisers run from top to bottom and Create reads SwingingBones, so this property
    /// has to stay below that array. Above it, the array would still be null while the controller
    /// is built.
    /// </summary>
    public static AnimatorController Controller { get; } = Create();

    static AnimatorController Create()
    {
        var controller = new AnimatorController();
        // Despite its name, the constant goes after the kind, so DrawCard gives "DrawCard" +
        // TriggerPrefix. AddTriggeredState and AddIdleVariants build the same string for their
        // transitions, so the forms must change together.
        foreach (var kind in Enum.GetValues<KorvuAnimationType>().Where(kind => kind != None))
            controller.DeclareParameters(kind + TriggerPrefix);
        controller.DeclareParameters(UniqueSubStateIDPrefix, RandomSubStateIDPrefix, PatActiveParameter);
        var bodyLayer = controller.AddLayer("Body");
        var idleState = AddState(BasicIdleState, Clips.Idle, Idle);
        AddIdleVariants();

        AddActionThenIdle(DrawCard, Clips.DrawCard);
        AddActionThenIdle(Emote, Clips.Wave, moods: [(0.12f, Mood.Joy), (1.3f, Mood.None)]);
        // The entry blend of 0.02 instead of the default 0.1 lets the hit pose show almost at
        // once. The way back to idle still takes 0.25.
        AddActionThenIdle(HardHit, Clips.HardHit, blendSeconds: 0.02f,
            moods: [(0, Mood.Hurt), (0.9f, Mood.None)], dustTimes: [0.02f, 0.4f]);
        AddActionThenIdle(TraitReveal, Clips.Reveal);
        AddActionThenIdle(FTUETraitReveal, Clips.Reveal);
        AddActionThenIdle(Attack_Bark, Clips.Bark,
            moods: [(0, Mood.Effort), (0.28f, Mood.Shouting), (0.45f, Mood.Effort),
                (0.55f, Mood.Shouting), (0.8f, Mood.None)]);
        AddActionThenIdle(Attack_Bite, Clips.Bite,
            moods: [(0, Mood.Effort), (0.2f, Mood.Shouting), (0.45f, Mood.Effort), (0.85f, Mood.None)],
            dustTimes: [0.3f, 0.48f]);
        AddActionThenIdle(Attack_Paw, Clips.PawAttack,
            moods: [(0, Mood.Effort), (0.33f, Mood.Shouting), (0.7f, Mood.None)], dustTimes: [0.38f]);
        AddActionThenIdle(Attack_Tail, Clips.TailAttack,
            moods: [(0, Mood.Effort), (0.95f, Mood.None)], dustTimes: [0.72f]);
        AddActionThenIdle(Attack_Howl, Clips.Howl, moods: [(0.6f, Mood.Singing), (1.75f, Mood.None)]);
        // All soft hits share one trigger, and the index in the array is the sub-state ID that
        // selects the clip. With three clips the IDs are 0 to 2, and any other ID starts none of
        // them.
        for (var i = 0; i < Clips.SoftHits.Length; i++)
            AddActionThenIdle(SoftHit, Clips.SoftHits[i], variantId: i, blendSeconds: 0.02f,
                moods: [(0, Mood.Hurt), (0.36f, Mood.None)]);
        // Victory and Sitting get no transition of their own to idle, so they last until a trigger
        // moves the layer on through the any-state.
        AddTriggeredState(Victory, Clips.Victory, moods: [(0, Mood.Joy)], dustTimes: [0.68f, 1.28f]);
        AddTriggeredState(Sitting, Clips.Sitting);
        // The fall plays once and leads into Sobbing, which has no way out except a trigger.
        // Sobbing, Ready and Patted are added to the layer directly, so unlike states from
        // AddState they carry no Ani_UpdateCurrentState.
        AddTriggeredState(Defeat, Clips.Defeat, moods: [(0, Mood.Hurt), (0.45f, Mood.Sad)])
            .AddTransition(WithMoodsAndDust(bodyLayer.AddState("Sobbing", Clips.Sobbing), [(0, Mood.Sad)]))
            .AfterClip();

        var readyState = bodyLayer.AddState("Ready", Clips.Ready);
        // Variant 0 bows first and then settles into Ready, while variant 1 starts in the ready
        // clip at once. Both hold there until another trigger.
        AddTriggeredState(PreBattle, Clips.Bow, variantId: 0)
            .AddTransition(readyState, blendSeconds: 0.25f).AfterClip();
        AddTriggeredState(PreBattle, Clips.Ready, variantId: 1);

        // IDs 0 and 1 play the same clip, but each needs its own state because the transition
        // compares the ID. A blend of 0 cuts straight to the arrival instead of mixing it with the
        // previous pose.
        AddActionThenIdle(PreBattleTransition, Clips.Arrive, variantId: 0, blendSeconds: 0, dustTimes: [0.34f]);
        AddActionThenIdle(PreBattleTransition, Clips.Arrive, variantId: 1, blendSeconds: 0, dustTimes: [0.34f]);

        var patEntryState = AddTriggeredState(Pat, Clips.PatEntry, moods: [(0.2f, Mood.Joy)], name: PatEntryStateName);
        var pattedState = WithMoodsAndDust(bodyLayer.AddState("Patted", Clips.Patted), [(0, Mood.Joy)]);
        patEntryState.AddTransition(pattedState).AfterClip();
        // The flag is tested only here, so clearing it during the entry clip still lets that clip
        // finish before the Korvu returns to idle.
        pattedState.AddTransition(idleState, blendSeconds: 0.3f).When(PatActiveParameter, false);

        AddOverlays(controller);
        return controller;

        AnimatorState AddState(string name, AnimationClip clip, KorvuAnimationType kind, int variantId = 0) =>
            bodyLayer.AddState(name, clip)
                .AddBehaviour<Ani_UpdateCurrentState>(behaviour =>
                    (behaviour.state, behaviour.stateID) = (kind, variantId));

        // Makes a state that can interrupt whatever the body layer is playing. For SoftHit with
        // variant 2 the state is called "SoftHit 2" and needs both the SoftHit trigger and a
        // sub-state ID of 2. Without a variant the trigger alone is enough, and the state is given
        // ID 0.
        AnimatorState AddTriggeredState(KorvuAnimationType kind, AnimationClip clip, int? variantId = null,
            float blendSeconds = 0.1f, (float StartTime, Mood)[]? moods = null, float[]? dustTimes = null,
            string? name = null)
        {
            name ??= variantId is null ? $"{kind}" : $"{kind} {variantId}";
            var state = WithMoodsAndDust(AddState(name, clip, kind, variantId ?? 0), moods, dustTimes);
            var transition = bodyLayer.AnyState.AddTransition(state, blendSeconds).OnTrigger(kind + TriggerPrefix);
            if (variantId is { } id)
                transition.When(UniqueSubStateIDPrefix, id);
            return state;
        }

        void AddActionThenIdle(KorvuAnimationType kind, AnimationClip clip, int? variantId = null,
            float blendSeconds = 0.1f, (float StartTime, Mood)[]? moods = null, float[]? dustTimes = null) =>
            AddTriggeredState(kind, clip, variantId, blendSeconds, moods, dustTimes)
                .AddTransition(idleState, blendSeconds: 0.25f).AfterClip();

        // Leaves the state untouched when there is nothing to add. If only one list is given, the
        // other becomes empty, so the behaviour never receives null here.
        static AnimatorState WithMoodsAndDust(
            AnimatorState state, (float StartTime, Mood)[]? moods, float[]? dustTimes = null) =>
            moods is null && dustTimes is null ? state
            : state.AddBehaviour<Ani_MoodsAndDust>(behaviour => (behaviour.Moods, behaviour.DustTimes) =
                (moods ?? [], dustTimes ?? []));

        void AddIdleVariants()
        {
            // The running totals 39, 69 and 100 give variant 1 a share of 39 percent, variant 2 a
            // share of 30 and variant 3 a share of 31. To change one share, shift the totals after
            // it as well.
            var choiceState = AddState("Idle Choice", Clips.Idle, Idle)
                .AddBehaviour<Ani_SetRandomSubStateChance>(behaviour =>
                    // Each chance includes the chances of the earlier variants.
                    behaviour.allSubStateChances =
                    [
                        new(id: 1, percentChance: 39), new(id: 2, percentChance: 69), new(id: 3, percentChance: 100),
                    ]);
            bodyLayer.AnyState.AddTransition(choiceState).OnTrigger(Idle + TriggerPrefix);
            // Idle plays twice and then passes to the choice state, which shows the same clip
            // while an ID is picked.
            idleState.AddTransition(choiceState, blendSeconds: 0).AfterClipLengths(2);
            // During a match, Ani_SetRandomSubStateChance chooses variant 5 instead of 2 or 3.
            (int, AnimationClip, (float StartTime, Mood)[]?)[] variants =
            [
                (1, Clips.LookAround, null),
                (2, Clips.Stretching, [(0.6f, Mood.Singing), (2, Mood.None)]),
                (3, Clips.Shadowboxing, [(0.2f, Mood.Effort), (1.6f, Mood.None)]),
                (5, Clips.EarFlick, null),
            ];
            foreach (var (id, clip, moods) in variants)
            {
                var variantState = WithMoodsAndDust(AddState("Idle " + id, clip, Idle, id), moods);
                choiceState.AddTransition(variantState, blendSeconds: 0.2f).When(RandomSubStateIDPrefix, id);
                variantState.AddTransition(idleState, blendSeconds: 0.25f).AfterClip();
            }
            // This is the way out when the random ID matches no variant, for instance 4. Without
            // it the layer would stay in the choice state until a trigger came.
            choiceState.AddTransition(idleState, blendSeconds: 0).AfterClipLengths(0.5f);
        }
    }

    static void AddOverlays(AnimatorController controller)
    {
        AddOverlay(KorvuTraitAnimationOverlays.Smirk, new AnimationClip("Smirk", 3, loops: true)
            .Rotate("Mouth", (0, new(0, 0, 5)), (1.5f, new(0, 0, 9)), (3, new(0, 0, 5)))
            .Rotate("RightBrow", (0, new(0, 0, 10)))
            .Move("RightBrow", (0, new(0, 0.03f, 0))));
        // The pupils turn at different times, the right at 1 and 1.8 and the left at 0.7 and 2.2,
        // so they drift apart. Both end on their first key, so the loop has no jump.
        AddOverlay(KorvuTraitAnimationOverlays.CrossEyed, new AnimationClip("Cross-eyed", 3.4f, loops: true)
            .MovePupil("Right", (0, default), (1, new(0, 0.02f)), (1.8f, new(0.03f, -0.015f)), (3.4f, default))
            .MovePupil("Left", (0, default), (0.7f, new(0, -0.02f)), (2.2f, new(0.025f, 0.02f)), (3.4f, default)));
        AddOverlay(KorvuTraitAnimationOverlays.Growl, new AnimationClip("Growl", 0.24f, loops: true)
            .Rotate("Mouth", (0, new(0, 0, -1.5f)), (0.12f, new(0, 0, 1.5f)), (0.24f, new(0, 0, -1.5f)))
            .TurnPair("Brow", (0, new(0, 0, 14))));
        AddOverlay(KorvuTraitAnimationOverlays.LookUp, new AnimationClip("Look up", 4, loops: true)
            .MovePupil("Right", (0, default), (1, new(0, 0.015f)), (3, new(0, 0.015f)), (4, default))
            .MovePupil("Left", (0, default), (1, new(0, 0.015f)), (3, new(0, 0.015f)), (4, default)));
        AddOverlay(KorvuTraitAnimationOverlays.TongueOut, new AnimationClip("Panting", 0.5f, loops: true)
            .Rotate("Tongue", (0, new(-5, 0, 0)), (0.25f, new(9, 0, 0)), (0.5f, new(-5, 0, 0)))
            .Scale("Tongue", (0, new(1)), (0.25f, new(1, 1.08f, 1)), (0.5f, new(1))));
        // Nothing moves for the first 4 of the 5 seconds. The brow and head then rise until 4.2,
        // hold until 4.7 and are back at rest when the clip repeats.
        AddOverlay(KorvuTraitAnimationOverlays.Wink, new AnimationClip("Wink", 5, loops: true)
            .Move("RightBrow", (0, default), (4, default), (4.2f, new(0, 0.05f, 0)),
                (4.7f, new(0, 0.05f, 0)), (5, default))
            .Rotate("Head", (0, default), (4, default), (4.2f, new(0, 0, 6)), (4.7f, new(0, 0, 6)), (5, default)));
        AddOverlay(KorvuTraitAnimationOverlays.ClosedMouth,
            new AnimationClip("Closed mouth", 1).Scale("Mouth", (0, new(0.94f, 0.94f, 1))));
        AddOverlay(KorvuTraitAnimationOverlays.Classic, new AnimationClip("Classic", 2.4f, loops: true)
            .Scale("Mouth", (0, new(1)), (1.2f, new(1.05f, 1.04f, 1)), (2.4f, new(1))));
        // This layer adds no movement. It makes the animator reset the swinging bones in each frame, because the
        // animator resets only bones that appear in clips.
        controller.AddLayer("Loose", isAdditive: true)
            .AddState("At rest",
                SwingingBones.Aggregate(new AnimationClip("At rest", 1),
                    (clip, bone) => clip.Rotate(bone, (0, default))));

        // Each overlay has its own layer, so several can be on at once. Off has no clip and
        // therefore adds nothing to the body. The switch is a lasting flag, not a trigger, and
        // both directions blend over 0.2 seconds.
        void AddOverlay(KorvuTraitAnimationOverlays kind, AnimationClip clip)
        {
            var layer = controller.AddLayer(kind.ToString(), isAdditive: true);
            var (offState, onState) = (layer.AddState("Off"), layer.AddState("On", clip));
            offState.AddTransition(onState, blendSeconds: 0.2f).When(kind + SwitchPrefix, true);
            onState.AddTransition(offState, blendSeconds: 0.2f).When(kind + SwitchPrefix, false);
        }
    }
}
