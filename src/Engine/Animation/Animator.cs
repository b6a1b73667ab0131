/*
 * Turns the shared, unchanging data of a controller into motion for one model. Setting the
 * controller finds the bones, records their neutral pose and creates a LayerPlayer per layer. Each
 * update then advances the layers, lets them write in order into one pose of offsets, and applies
 * that pose on top of the neutral one. Parameters and bones are plain arrays here, addressed by
 * the indices that the controller has given to the names.
 */
namespace Korvu.Engine.Animation;

/// <summary>
/// Plays the animations of an <see cref="AnimatorController"/> on the bones of a model. Sets the bones in Update, so
/// other components can only move them in LateUpdate.
/// </summary>
public sealed class Animator : Component
{
    AnimatorController? controller;
    LayerPlayer[] layers = [];
    int[] parameters = [];
    BoneOffset[] combinedPose = [];
    (SceneObject? Bone, Vector3 Position, Quaternion Rotation, Vector3 Scale)[] neutralPoses = [];

    /// <summary>
    /// Setting the controller starts its first animation. The current pose of the bones becomes their neutral pose.
    /// </summary>
    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            controller = value;
            if (value is null)
                return;
            var skeleton = new Skeleton(Object);
            neutralPoses =
            [
                .. value.BoneNames.Select(name => skeleton[name]).Select(static bone => (bone,
                    bone?.LocalPosition ?? default,
                    bone?.LocalRotation ?? Quaternion.Identity,
                    bone?.LocalScale ?? Vector3.One)),
            ];
            // The arrays get their size from the controller as it is now. Parameters or bones
            // added to it later would have indices beyond their ends, so finish building a
            // controller before assigning it.
            combinedPose = new BoneOffset[neutralPoses.Length];
            parameters = new int[value.ParameterCount];
            layers = [.. value.Layers.Select((_, index) => new LayerPlayer(this, index, value))];
            // Behaviours run only after every layer player and the parameters exist, so OnEnter
            // can already set parameters or query other layers.
            foreach (var layer in layers)
                layer.EnterFirstState();
        }
    }

    public float Speed { get; set; } = 1;

    public void SetTrigger(string name) => Set(name, 1);

    public void ResetTrigger(string name) => Set(name, 0);

    public void SetBool(string name, bool value) => Set(name, value ? 1 : 0);

    public bool GetBool(string name) => GetInteger(name) != 0;

    public void SetInteger(string name, int value) => Set(name, value);

    /// <summary>
    /// Unknown names give 0 without a warning, unlike in Set.
    /// </summary>
    public int GetInteger(string name) =>
        controller is not null && controller.TryGetParameterIndex(name, out var index) ? parameters[index] : 0;

    public void Play(string state, int layerIndex = 0, float normalizedTime = 0, float blendSeconds = 0)
    {
        // The state is entered at once, whatever its transitions say, and starts again if it is
        // active already.
        if (controller?.Layers[layerIndex].Find(state) is { } newState)
            layers[layerIndex].Enter(newState, normalizedTime, blendSeconds);
        else
            Log.Warning($"The animator of '{Object.Name}' has no state '{state}'.");
    }

    /// <summary>During a transition, this is already the new state.</summary>
    public AnimatorState? CurrentState(int layerIndex = 0) =>
        layerIndex < layers.Length ? layers[layerIndex].State : null;

    /// <summary>The time in clip lengths, such as 1.5 in the middle of the second run.</summary>
    public float NormalizedTime(int layerIndex = 0) => layers[layerIndex].NormalizedTime;

    public bool IsBlending(int layerIndex = 0) => layers[layerIndex].IsBlending;

    public T? GetBehaviour<T>() where T : StateBehaviour => GetBehaviours<T>().FirstOrDefault();

    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour =>
        layers.SelectMany(layer => layer.Behaviours).OfType<T>();

    public void Advance(float seconds)
    {
        // The layers share the parameters. If an earlier layer takes a transition with a trigger,
        // the trigger is reset before later layers can see it.
        foreach (var layer in layers)
            layer.Advance(seconds * Speed, parameters);
        // The layers build on what is in the array, so it must start from no offset in each frame.
        // Clearing it to zeros would shrink the bones to nothing.
        combinedPose.AsSpan().Fill(BoneOffset.None);
        foreach (var layer in layers)
            layer.ApplyTo(combinedPose);
        for (var i = 0; i < neutralPoses.Length; i++)
        {
            var (bone, position, rotation, scale) = neutralPoses[i];
            // Starting from the neutral pose keeps offsets from adding up over frames: a neutral
            // height of 1 and an offset of 0.2 give 1.2 each time. Bones that the model lacks or
            // that were destroyed are skipped.
            if (bone.IsAlive())
                bone.SetLocalTransform(position + combinedPose[i].Position, rotation * combinedPose[i].Rotation,
                    scale * combinedPose[i].Scale);
        }
    }

    protected internal override void Update() => Advance(Time.Delta);

    void Set(string name, int value)
    {
        if (controller is not null && controller.TryGetParameterIndex(name, out var index))
            parameters[index] = value;
        else
            Log.Warning($"The animator of '{Object.Name}' has no parameter '{name}'.");
    }
}
