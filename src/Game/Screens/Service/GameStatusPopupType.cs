namespace Korvu.Game.Screens.Service;

/// <summary>Why nobody can play now.</summary>
public enum GameStatusPopupType { NoInternet = 0, NewUpdateAvailable = 1, MaintainceMode = 2 }
