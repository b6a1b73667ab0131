using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.UI.Labels;

/// <summary>An effect on the characters of a text from one index up to another.</summary>
public record struct TextEffect(TextMeshEffect Effect, int StartCharacterIndex, int EndCharacterIndex);
