namespace Quorvell.Privacy;

public enum ConsentState { Unknown = 0, Restricted = 1, Denied = 2, Authorized = 3 }
