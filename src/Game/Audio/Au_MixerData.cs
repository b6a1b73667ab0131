using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Lists the groups of the mixer and their effects, for debugging.</summary>
public sealed class Au_MixerData : Component
{
    public Mixer audioMixer = null!;
    public MixerGroup[] AudioMixerGroups = [];
    public List<string> ExposedParams = [];
    public List<string>[] GroupEffects = [];
    public Au_EffectController? effectController;

    protected override void Start()
    {
        effectController = Get<Au_EffectController>();
        AudioMixerGroups = [.. audioMixer.Groups.Where(IsInMaster)];
        GroupEffects = [.. AudioMixerGroups.Select(group =>
            group.Effects.Select(effect => effect.GetType().Name).ToList())];
        ExposedParams = [.. audioMixer.Parameters];
    }

    static bool IsInMaster(MixerGroup? group) =>
        group is not null && (group.Name == "Master" || IsInMaster(group.Parent));
}
