using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Hides the tuft of hair on the forehead, for example under a hat.</summary>
public sealed class KorvuTraitBuilder_HiddenTuft : KorvuTraitBuilderBase
{
    public override void Setup() => ScaleTuft(KorvuMotions.HiddenBoneScale);

    public override void CleanUp() => ScaleTuft(1);

    void ScaleTuft(float scale) => builderController.Get<KorvuFace>()!.skeleton["Tuft"]!.LocalScale = new(scale);
}
