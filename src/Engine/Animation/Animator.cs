namespace Korvu.Engine.Animation;

/// <summary>
/// Moves the bones below its object as a controller plans it. It poses them in its update; what is to move on top of
/// that, such as springs in ears and tails, does so in its late update.
/// </summary>
public sealed class Animator : Component
{
    AnimatorController? controller;
    LayerPlayer[] layers = [];
    int[] parameters = [];
    BoneOffset[] pose = [];
    (SceneObject? Bone, Vector3 Position, Quaternion Rotation, Vector3 Scale)[] rest = [];

    /// <summary>Setting it starts over from the first states. The bones must stand at rest then.</summary>
    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            controller = value;
            if (value is null)
                return;
            var skeleton = new Skeleton(Object);
            rest = [.. value.Bones.Select(name => skeleton[name]).Select(bone =>
                (bone, bone?.LocalPosition ?? default, bone?.LocalRotation
                    ?? Quaternion.Identity, bone?.LocalScale ?? Vector3.One))];
            pose = new BoneOffset[rest.Length];
            parameters = new int[value.ParameterCount];
            layers = [.. value.Layers.Select((_, index) => new LayerPlayer(this, index, value))];
            foreach (var layer in layers)
                layer.Enter(layer.State, 0, 0, first: true);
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

    /// <summary>Goes straight to a state, at a part of its clip from 0 to 1.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0, float blend = 0)
    {
        if (controller?.Layers[layer].Find(state) is { } found)
            layers[layer].Enter(found, normalizedTime, blend);
        else
            Log.Warning($"The animator of '{Object.Name}' has no state '{state}'.");
    }

    /// <summary>The state that plays, or that is being blended into.</summary>
    public AnimatorState? CurrentState(int layer = 0) => layer < layers.Length ? layers[layer].State : null;

    /// <summary>Rounds of the clip since the state began: 1.5 is the middle of the second.</summary>
    public float NormalizedTime(int layer = 0) => layers[layer].Time;

    public bool IsBlending(int layer = 0) => layers[layer].IsBlending;

    /// <summary>This animator's own copy of a behaviour; the first one of the type.</summary>
    public T? GetBehaviour<T>() where T : StateBehaviour => GetBehaviours<T>().FirstOrDefault();

    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour =>
        layers.SelectMany(layer => layer.Behaviours).OfType<T>();

    /// <summary>Moves on by hand and poses the bones at once.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in layers)
            layer.Advance(seconds * Speed, parameters);
        pose.AsSpan().Fill(BoneOffset.None);
        foreach (var layer in layers)
            layer.Apply(pose);
        for (var i = 0; i < rest.Length; i++)
        {
            var (bone, position, rotation, scale) = rest[i];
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
