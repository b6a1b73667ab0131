using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.UI.Labels;

/// <summary>The indices refer to the text without its tags. The end index is exclusive.</summary>
public record struct TextEffect(TextMeshEffect Effect, int StartCharacterIndex, int EndCharacterIndex);
