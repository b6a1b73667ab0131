namespace Korvu.Engine.Animation;

/// <summary>
/// Plays the animations of a controller on the bones below its object. It sets the pose in Update. Components that add
/// their own movement, such as swinging ears, do so in LateUpdate.
/// </summary>
public sealed class Animator : Component
{
    AnimatorController? controller;
    LayerPlayer[] layers = [];
    int[] parameters = [];
    BoneOffset[] pose = [];
    (SceneObject? Bone, Vector3 Position, Quaternion Rotation, Vector3 Scale)[] neutralPoses = [];

    /// <summary>
    /// Setting the controller restarts the animation. The bones must be in their neutral pose at that time.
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
                .. value.Bones.Select(name => skeleton[name]).Select(static bone => (bone,
                    bone?.LocalPosition ?? default,
                    bone?.LocalRotation ?? Quaternion.Identity,
                    bone?.LocalScale ?? Vector3.One)),
            ];
            pose = new BoneOffset[neutralPoses.Length];
            parameters = new int[value.ParameterCount];
            layers = [.. value.Layers.Select((_, index) => new LayerPlayer(this, index, value))];
            foreach (var layer in layers)
                layer.Enter(layer.State, 0, 0, isFirst: true);
        }
    }

    public float Speed { get; set; } = 1;

    public void SetTrigger(string name) => Set(name, 1);

    public void ResetTrigger(string name) => Set(name, 0);

    public void SetBool(string name, bool value) => Set(name, value ? 1 : 0);

    public bool GetBool(string name) => GetInteger(name) != 0;

    public void SetInteger(string name, int value) => Set(name, value);

    public int GetInteger(string name) =>
        controller is not null && controller.TryFindParameter(name, out var index) ? parameters[index] : 0;

    /// <summary>Switches to a state immediately, at a position in its clip from 0 to 1.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0, float blendSeconds = 0)
    {
        if (controller?.Layers[layer].Find(state) is { } found)
            layers[layer].Enter(found, normalizedTime, blendSeconds);
        else
            Log.Warning($"The animator of '{Object.Name}' has no state '{state}'.");
    }

    /// <summary>The current state. During a transition, this is the new one.</summary>
    public AnimatorState? CurrentState(int layer = 0) => layer < layers.Length ? layers[layer].State : null;

    /// <summary>
    /// The number of times that the clip has been played since the state began. 1.5 is the middle of the second
    /// repetition.
    /// </summary>
    public float NormalizedTime(int layer = 0) => layers[layer].Time;

    public bool IsBlending(int layer = 0) => layers[layer].IsBlending;

    /// <summary>The first behaviour of this type. Each animator has its own copies of all behaviours.</summary>
    public T? GetBehaviour<T>() where T : StateBehaviour => GetBehaviours<T>().FirstOrDefault();

    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour =>
        layers.SelectMany(layer => layer.Behaviours).OfType<T>();

    /// <summary>Advances the animation manually and updates the bones at once.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in layers)
            layer.Advance(seconds * Speed, parameters);
        pose.AsSpan().Fill(BoneOffset.None);
        foreach (var layer in layers)
            layer.Apply(pose);
        for (var i = 0; i < neutralPoses.Length; i++)
        {
            var (bone, position, rotation, scale) = neutralPoses[i];
            if (bone.IsAlive())
                bone.SetLocalPose(position + pose[i].Position, rotation * pose[i].Rotation, scale * pose[i].Scale);
        }
    }

    protected internal override void Update() => Advance(Time.Delta);

    void Set(string name, int value)
    {
        if (controller is not null && controller.TryFindParameter(name, out var index))
            parameters[index] = value;
        else
            Log.Warning($"The animator of '{Object.Name}' has no parameter '{name}'.");
    }
}
