namespace Grimtread.Model.Bots;

public partial class BotConfig
{
    /// <summary>Bot names that could pass for players' names.</summary>
    private static readonly string[] DefaultNames =
    [
        "Iron Otto", "Rusty", "Gravel", "Bolt 7", "Mudlark", "Old Gustav", "Kettle", "Tracktor", "Müller", "Zoë", "Grumpy Bear",
        "Sprocket", "Lunchbox", "Wolfram", "Dozer", "Tin Can", "Pepper", "Ostrich", "Señor Boom", "Jörg", "Captain Moss",
        "Spanner", "Halftrack", "Biscuit", "Nightjar", "Anvil", "Marmot", "Clutch", "Big Yuri", "Ólafur", "Piston Pete",
        "Gearhead", "Badger", "Turnip", "Sgt. Sock", "Crankshaft", "Ferret", "Vanja", "Kowalski", "Łukasz", "Mr. Diesel",
        "Thunderbun", "Hobnail", "Cobalt", "Flint", "Ash & Ember", "Rookie99", "Trench Cat", "Bison", "Ragnar", "Moose",
        "Dr. Dent", "Pickaxe", "Quartz", "Wrench", "Kaboomski", "Šárka", "Ruby Red", "Ditch Digger", "Tundra", "Nail",
        "Skidmark", "Granite", "Baron Rust", "Sandstorm", "Oakley K", "Petrol Pam", "Stump", "Hedgehog", "Weld-o", "Zig Zag",
        "Shellshy", "Bravo Six", "Goulash", "Mortimer", "Lady Lead", "Tankovich", "Pavel", "Coalface", "Bumper", "Juggernaut",
        "Snail Mail", "Rivet", "Magpie", "Ditto", "Low Gear", "Nadja", "Hammerhand", "Barnaby", "Überfox", "Cinder", "Tow Truck",
        "Mad Mole", "Ironclad", "Olenka", "Fuse", "Scrapyard", "Twelve", "Ivo!", "Burly", "Panther P.", "Treadmill", "Gunnar",
        "Dust Devil", "Lumber Jill", "Mango", "Sir Clank", "Torque", "Wanderer", "Hmm?", "Potato", "Axle", "Frostbite", "Bogdan",
        "Rolling Rob", "Cactus", "Oil Slick", "Vera", "Hatchet", "Bricks", "Grizzly G", "Mud Pie", "Siege", "Kölle",
        "Tankerbell", "Yak", "Blackbird", "Sparky", "Two Tons", "Domino", "Chuck", "Karel", "Shovel", "Gravy", "Ox",
        "Last Bullet",
    ];
}
