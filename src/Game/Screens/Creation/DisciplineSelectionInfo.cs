using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>The sheet that tells about one discipline.</summary>
public sealed record DisciplineSelectionInfo(int id, ShowHideTweenAnimator page);
