/*
 * Setup shrinks the face skeleton's "Tuft" bone, and CleanUp sets its scale to 1 rather than to a
 * remembered value.
 */
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Flattens the tuft of hair on the forehead.</summary>
public sealed class KorvuTraitBuilder_FlatTuft : KorvuTraitBuilderBase
{
    public override void Setup() => ScaleTuft(KorvuMotions.HiddenScale);

    public override void CleanUp() => ScaleTuft(1);

    void ScaleTuft(float size) => builderController.Get<KorvuFace>()!.skeleton["Tuft"]!.LocalScale = new(size);
}
