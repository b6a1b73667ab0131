using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Lists the groups of the mixer, for debugging.</summary>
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
        AudioMixerGroups = [.. audioMixer.Groups.Where(IsBelowMaster)];
        GroupEffects = [.. AudioMixerGroups.Select(group =>
            group.Effects.Select(effect => effect.GetType().Name).ToList())];
        ExposedParams = [.. audioMixer.Parameters];
    }

    static bool IsBelowMaster(MixerGroup? group) =>
        group is not null && (group.Name == "Master" || IsBelowMaster(group.Parent));
}
