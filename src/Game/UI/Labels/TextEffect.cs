using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.UI.Labels;

/// <summary>An effect and the range of characters that it applies to.</summary>
public record struct TextEffect(TextMeshEffect Effect, int StartCharacterIndex, int EndCharacterIndex);
